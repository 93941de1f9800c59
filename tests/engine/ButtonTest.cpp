/*
 * Presses, drags and lifts made-up fingers over buttons, menu items and a slider, and checks which
 * handlers run and what state the controls are in. The hook set in the fixture writes "sound, "
 * before a press is reported, and the handlers of Screen add their own words, so one string shows
 * both the calls and their order. take() hands that string over and empties it, which lets each
 * check see only what came since the last one. A test can set act to have a handler change the
 * scene in the middle of a touch.
 */
#include "engine/controls/Button.h"
#include "engine/controls/Menu.h"
#include "engine/controls/Slider.h"
#include "tests/engine/Stage.h"

namespace
{
/// A screen that writes down which of its handlers ran.
struct Screen : Layer {
    void pressed(Object* sender, ControlEvent event)
    {
        auto* control = static_cast<Control*>(sender);
        log += event == ControlEvent::TouchUpInside ? "pressed" : "changed";
        // Read during the call, so the log shows whether the highlight was already gone when the
        // handler ran.
        log += control->isHighlighted() ? " lit; " : "; ";
        // Last, because act may take this screen or the sender out of the scene.
        if (act)
            act();
    }
    void chosen(Object*)
    {
        log += "chosen; ";
        if (act)
            act();
    }
    std::string take() { return std::exchange(log, ""); }
    std::string log;
    std::function<void()> act;
};

struct ButtonTest : Stage {
    ButtonTest()
    {
        screen = create<Screen>();
        root->addChild(screen);
        touches().setBeforePress([this](Object*) { screen->log += "sound, "; });
    }
    Button* button(Rect box, Node* parent = nullptr)
    {
        auto* made = create<Button>();
        // The screen stays the target even when the button goes into another parent.
        made->setHandler(ControlHandler(screen.get(), &Screen::pressed));
        return put(made, box, parent ? parent : screen.get());
    }
    Ref<Screen> screen;
};

TEST_F(ButtonTest, ATapLosesItsHighlightBeforeTheHandlerRuns)
{
    Button* plain = button({100, 100, 80, 40});
    press({110, 110});
    EXPECT_EQ(plain->state(), Control::Highlighted);
    move({300, 110});
    // Leaving the button ends the press for good: coming back with the same finger does not revive
    // it.
    EXPECT_EQ(plain->state(), Control::Normal);
    move({110, 110});
    EXPECT_EQ(plain->state(), Control::Normal) << "a drag is no press any more";
    lift({110, 110});
    press({110, 110});
    // Still inside the button, which reaches to x = 180, but ten units from the press count as a
    // drag.
    lift({120, 110});
    EXPECT_EQ(screen->take(), "");
    press({110, 110});
    // About 3.6 units away, which still counts as a tap.
    lift({113, 112});
    EXPECT_EQ(screen->take(), "sound, pressed; ");

    plain->setHighlighted(true); // by code: stays
    tap({110, 110});
    EXPECT_EQ(screen->take(), "sound, pressed lit; ");
    plain->setSilent(true);
    plain->sendEvent(ControlEvent::TouchUpInside);
    EXPECT_EQ(screen->take(), "pressed lit; ");
}

TEST_F(ButtonTest, TakesTouchesOnlyWhenItCanBeUsed)
{
    struct Case {
        const char* what;
        std::function<void(Button*)> set;
        int state;
        bool takes;
    };
    // The highlight outranks the disabled state: a chosen tab shows Highlighted although it takes
    // no touch.
    const Case cases[] = {
        {"blank", [](Button*) {}, Control::Normal, true},
        {"selected", [](Button* b) { b->setSelected(true); }, Control::Selected, true},
        {"disabled", [](Button* b) { b->setEnabled(false); }, Control::Disabled, false},
        {"a chosen tab", [](Button* b) { b->setHighlighted(true), b->setEnabled(false); }, Control::Highlighted, false},
        {"hidden", [](Button* b) { b->setVisible(false); }, Control::Normal, false},
        {"in a hidden group", [](Button* b) { b->parent()->setVisible(false); }, Control::Normal, false},
        {"scaled to nothing", [](Button* b) { b->setScale(0); }, Control::Normal, false},
        {"turned away", [](Button* b) { b->setRotation(180); }, Control::Normal, false},
        {"touch off", [](Button* b) { b->setTouchEnabled(false); }, Control::Normal, false},
    };
    for (const Case& test : cases) {
        SCOPED_TRACE(test.what);
        Node* group = create<Node>();
        screen->addChild(group);
        Button* below = button({100, 100, 80, 40}, group);
        below->setTouchPriority(5);
        Button* tested = button({100, 100, 80, 40}, group);
        // Without a handler the button beneath must add nothing to the log, so what is taken comes
        // from the tested one.
        below->setHandler(nullptr);
        test.set(tested);
        EXPECT_EQ(tested->state(), test.state);
        tap({110, 110});
        EXPECT_EQ(!screen->take().empty(), test.takes);
        screen->removeAllChildren();
    }
}

TEST_F(ButtonTest, LaysItselfOutAndKeepsWhatWasAddedToIt)
{
    Button* tab = button({0, 0, 0, 0});
    Node* badge = create<Node>();
    tab->addChild(badge);
    tab->setTitle("Fleet");
    // With no preferred size the button is as large as its label.
    const Size small = tab->contentSize();
    EXPECT_EQ(small, tab->titleLabel()->contentSize());
    tab->setTitle("Fleet of the empire");
    EXPECT_GT(tab->contentSize().width, small.width);
    // A zero leaves that side to the label, so only the width becomes fixed.
    tab->setPreferredSize({200, 0});
    EXPECT_EQ(tab->contentSize(), (Size{200, small.height}));
    EXPECT_EQ(tab->titleLabel()->position(), (Point{100, small.height / 2}));

    // A state without a title of its own falls back to the normal one; setTitles below replaces
    // the one set for Disabled.
    EXPECT_EQ(tab->title(Control::Disabled), "Fleet of the empire");
    tab->setTitle("Closed", Control::Disabled);
    EXPECT_EQ(tab->title(), "Fleet of the empire");
    EXPECT_EQ(tab->title(Control::Disabled), "Closed");
    tab->setTitles("Open");
    EXPECT_EQ(tab->title(Control::Disabled), "Open");
    // The button's own label is not listed among its children, only what was added from outside.
    EXPECT_EQ(tab->children(), std::vector<Ref<Node>>{badge});
}

TEST_F(ButtonTest, TheHandlerMayRemoveTheButtonAndItsScreen)
{
    Button* last = button({0, 0, 50, 50});
    // The whole screen goes while the button is still handling its touch.
    screen->act = [&] { screen->removeFromParent(); };
    tap({10, 10});
    EXPECT_EQ(screen->take(), "sound, pressed; ");
    // The fixture's reference keeps the screen, and with it the button, so this pointer is still
    // valid.
    EXPECT_FALSE(last->isRunning());
    tap({10, 10});
    EXPECT_EQ(screen->take(), "");
}

TEST_F(ButtonTest, ASecondFingerPressesNothingTwice)
{
    button({0, 0, 50, 50});
    press({10, 10}, 1);
    press({20, 20}, 2);
    lift({20, 20}, 2);
    // The finger that pressed first decides: its lift gives the one press, and the second finger
    // gives none.
    lift({10, 10}, 1);
    EXPECT_EQ(screen->take(), "sound, pressed; ");
}

TEST_F(ButtonTest, AMenuGivesTheTouchToItsItemOnTop)
{
    auto* menu = create<Menu>();
    screen->addChild(menu);
    std::vector<MenuItem*> items;
    for (int i = 0; i < 2; ++i) {
        items.push_back(put(create<MenuItem>(), {100, 100, 40, 40}, menu));
        items[i]->setHandler(MenuHandler(screen.get(), &Screen::chosen));
    }
    press({110, 110});
    // Both items fill the same box; the one added later lies on top.
    EXPECT_TRUE(items[1]->isSelected());
    EXPECT_FALSE(items[0]->isSelected());
    lift({110, 110});
    EXPECT_EQ(screen->take(), "sound, chosen; ");

    items[0]->setEnabled(false);
    items[1]->setVisible(false);
    tap({110, 110});
    EXPECT_EQ(screen->take(), "");

    items[0]->setEnabled(true);
    // The first tap removes the item from within its own handler, so the second finds nothing, as
    // the other item is still hidden.
    screen->act = [&] { items[0]->removeFromParent(); };
    tap({110, 110});
    tap({110, 110});
    EXPECT_EQ(screen->take(), "sound, chosen; ");
}

TEST_F(ButtonTest, ASliderKeepsItsValueWithinItsEnds)
{
    auto* slider = put(create<Slider>(), {100, 100, 200, 20}, screen);
    slider->setHandler(ControlHandler(screen.get(), &Screen::pressed));
    slider->setMaximum(10);
    // 50 of 200 units along a range from 0 to 10 gives 2.5.
    press({150, 110});
    EXPECT_FLOAT_EQ(slider->value(), 2.5f);
    // The slider keeps following a finger that has left it, but stops at its maximum. The lift
    // changes nothing and adds no entry.
    move({900, 300});
    EXPECT_FLOAT_EQ(slider->value(), 10);
    lift({900, 300});
    EXPECT_EQ(screen->take(), "changed lit; changed lit; ");

    slider->setMaximum(4);
    EXPECT_EQ(slider->value(), 4);
    const Ref<Sprite> thumb = create<Sprite>();
    slider->setParts(nullptr, nullptr, thumb);
    slider->setMinimum(2);
    // The value 4 is the upper end of 2 to 4, so the thumb stands at the full width of 200.
    EXPECT_FLOAT_EQ(thumb->position().x, 200);
    // Both ends are now equal, so the range that a touch is measured against has no length.
    slider->setMinimum(4); // nothing to choose
    tap({150, 110});
    EXPECT_EQ(slider->value(), 4);
    // A minimum above the maximum of 4 still wins.
    slider->setMinimum(20);
    EXPECT_EQ(slider->value(), 20);
    // Not a number is ignored and the old value stays.
    slider->setValue(std::numeric_limits<float>::quiet_NaN());
    EXPECT_EQ(slider->value(), 20);
}
} // namespace
