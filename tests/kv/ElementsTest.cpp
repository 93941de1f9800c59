/*
 * Drives the element handlers, the effect batches and the space flight directly on nodes from put,
 * without cooking any marks. Handlers keep state between calls, such as a list's extent or a
 * label's running animation, so the order of calls within a test matters. Several tests also take
 * a target away partway through to check that later frames or calls cope with it.
 */
#include "engine/controls/ScrollView.h"
#include "kv/KvEntityManager.h"
#include "kv/KvScreenEffectSpace.h"
#include "kvext/KvCCElementHandlerFleetSpec.h"
#include "kvext/KvCCElementLabelNumberHandler.h"
#include "kvext/KvCCElementLabelTextHandler.h"
#include "kvext/KvCCElementListHandler.h"
#include "kvext/KvProgressBarElement.h"
#include "kvext/KvProgressCircleElement.h"
#include "tests/kv/KvStage.h"

using ElementsTest = KvStage;

TEST_F(ElementsTest, AShortRowIsCentredAndALongOneScrolls)
{
    auto* view = put("<scroll tag='1' size='500x100'/>", "size='600x100'")->childByTag<ScrollView>(1);
    KvCCElementListHandler list;
    list.initHandler(KvCCElementListHandler::kRow, view->viewSize());
    // An item's x is 10 + index * (100 + 10), so index 2 lands at 230; its y centres 40 within the
    // view's height of 100, giving 30.
    const auto add = [&](int index) {
        Node* item = put("", "size='100x40'");
        list.handlePositionListItemCenterY(item, index, 10);
        return item;
    };
    // The list has already placed this item when it disappears, so the later centring must cope
    // with an item that is gone.
    add(0)->parent()->removeFromParent();
    frame();
    const Node* third = add(2);
    EXPECT_EQ(third->position(), (Point{230, 30}));
    list.handleContentsSizeListScrollView(view);
    // The content ends at 230 + 100 = 330. The offset is half of 600 - 330, where 600 matches the
    // parent's width, while the centring below shifts items by half of 500 - 330 = 85, using the
    // view's own width.
    EXPECT_EQ(view->offset().x, 135);
    EXPECT_FALSE(view->isTouchEnabled());
    list.adjustPoistionToCenter();
    EXPECT_EQ(third->position().x, 230 + 85);

    // Index 5 stretches the content to 560 + 100 = 660, wider than the view, so centring adds no
    // further shift and touch scrolling comes on.
    add(5);
    list.adjustPoistionToCenter();
    list.handleContentsSizeListScrollView(view);
    EXPECT_EQ(third->position().x, 230 + 85);
    EXPECT_EQ(view->contentSize().width, 660);
    EXPECT_EQ(view->offset().x, 0);
    EXPECT_TRUE(view->isTouchEnabled());
}

TEST_F(ElementsTest, FleetGaugesStayWithinTheirTrack)
{
    Node* track = put("<patch tag='1' style='bar'/><label tag='2'/><sprite tag='3'" + kCoin + "/>", "size='120x10'");
    auto* bar = track->childByTag<NinePatch>(1);
    auto* label = track->childByTag<Label>(2);
    const struct {
        int energy, count, attack;
        // The gauge is full at 5000 * energy * count, so 2500 fills half of the 120 track and 9000
        // is capped. Zero energy must give an empty bar rather than a division by zero. In the
        // last case the limit is 4,000,000,000, beyond a 32-bit int, and the bar must still be
        // half full.
        float width;
    } kAttacks[] = {{1, 1, 2500, 60}, {1, 1, 9000, 120}, {0, 1, 5, 0}, {1000, 800, 2'000'000'000, 60}};
    for (const auto& [energy, count, attack, width] : kAttacks) {
        KvCCElementHandlerFleetSpec(energy).setATTSpecValueWithGauge(true, attack, label, bar, count);
        EXPECT_FLOAT_EQ(bar->contentSize().width, width) << attack;
    }
    const KvCCElementHandlerFleetSpec fleet(2);
    // A rate of 3 fills three quarters of the track; 13 gives an empty bar, though the label still
    // shows the number.
    for (const auto& [rate, width] : {std::pair{3, 90}, {0, 0}, {13, 0}}) {
        fleet.setRateSpecValueWithGauge(true, rate, label, bar);
        EXPECT_FLOAT_EQ(bar->contentSize().width, width) << rate;
        EXPECT_EQ(label->text(), std::to_string(rate));
    }
    fleet.setACCSpecGuideWithGuide(true, 150, track->childByTag<Sprite>(3));
    wait(0.6f);
    EXPECT_EQ(bar->scaleX(), 1);
    EXPECT_FLOAT_EQ(track->childByTag(3)->position().x, 30);
}

TEST_F(ElementsTest, LabelsAreTypedAndCountedFrameByFrame)
{
    auto* label = put("<label tag='1' text=\"'별빛'\"/>")->childByTag<Label>(1);
    const Ref typist = create<KvCCElementLabelTextHandler>();
    typist->setTarget(label);
    typist->animateTypewrite();
    EXPECT_EQ(textsOf(label, 2), (Texts{"_", "별_"}));
    // Starting again while only "별_" is showing must type the full text, not the shortened one.
    // Characters are added whole, since cutting a multi-byte one would garble the label.
    typist->animateTypewrite();
    EXPECT_EQ(textsOf(label, 3), (Texts{"_", "별_", "별빛"}));

    const Ref counter = create<KvCCElementLabelNumberHandler>();
    counter->setTarget(label);
    label->setText("120");
    // Each step covers about 0.3 of what is left: 20 gives 6, hence 114, then 14 gives 4, hence
    // 110. At 0.5 the steps from 100 are 2, 1 and 1, so a step never falls below one and the
    // target is reached.
    counter->animateCountNumber(100);
    EXPECT_EQ(textsOf(label, 2), (Texts{"114", "110"}));
    EXPECT_EQ(textsOf(label, 60).back(), "100");
    counter->animateCountNumber(104, 0.5f);
    EXPECT_EQ(textsOf(label, 60), (Texts{"102", "103", "104"}));

    // Both animations are under way when the label is removed, and the handlers outlive it because
    // the test holds them. The three frames must simply pass.
    counter->animateCountNumber(9000);
    typist->animateTypewrite();
    label->removeFromParent();
    frame(3);
}

TEST_F(ElementsTest, SegmentsLightUpAndACircleGoesWithItsElement)
{
    const struct {
        int value, max;
        // Half of four segments lights two; half of three lights one and leaves the next at 155. A
        // maximum of 0 leaves all of them dim.
        std::vector<int> opacities;
    } kCases[] = {{50, 100, {255, 255, 50, 50}}, {1, 2, {255, 155, 50}}, {3, 3, {255, 255, 255}}, {5, 0, {50, 50}}};
    for (const auto& [value, max, opacities] : kCases) {
        Node* row = put("<sprite tag='%d' repeat='" + std::to_string(opacities.size()) + "'" + kCoin + "/>");
        KvProgressBarElement bar;
        EXPECT_FALSE(bar.setValue(value));
        bar.setElementTarget(row);
        EXPECT_TRUE(bar.setValueAndMaxValue(value, max));
        for (size_t i = 0; i < opacities.size(); ++i)
            EXPECT_EQ(row->children()[i]->opacity(), opacities[i]) << value << " of " << max;
    }

    // The returned element is not kept, so it ends with this statement, and its holder has no
    // picture to build a circle from.
    KvProgressCircleElement::newElement(put(""))->setProgressValue(1, 2, 0);
    Node* holder = put("<sprite tag='1'" + kCoin + "/>");
    auto circle = KvProgressCircleElement::newElement(holder);
    circle->setProgressValue(1, 4, 0.1f);
    wait(0.2f);
    EXPECT_EQ(dynamic_cast<Progress&>(*holder->children().back()).percent(), 25);
    // Dropping the last reference must take the circle off the holder, leaving just the sprite.
    circle.reset();
    EXPECT_EQ(holder->children().size(), 1u);
}

TEST_F(ElementsTest, EffectBatchesAreMadeOncePerSet)
{
    mayMissThings = true; // these sets don't ship
    KvEntityManager& batches = *KvEntityManager::getInstance();
    batches.mContainer = put("");
    // Holding the first batch keeps its address taken, so the inequality after clearing proves
    // that a new batch was made.
    const Ref even = batches.getEntityBatchNode(2);
    EXPECT_EQ(batches.getEntityBatchNode(2), even);
    EXPECT_EQ(even->blend(), Blend::Additive);
    EXPECT_EQ(even->z(), 1002);
    EXPECT_EQ(batches.getEntityBatchNode(3)->blend(), Blend::Normal);
    batches.clearAllEntity();
    EXPECT_TRUE(batches.mContainer->children().empty());
    EXPECT_NE(batches.getEntityBatchNode(2), even);
}

TEST_F(ElementsTest, TheFlightThroughSpaceGoesFromScreenToScreen)
{
    KvScreenEffectSpace* flight = KvScreenEffectSpace::getInstance();
    flight->adjustSpeed(200);
    // Played before any root node is set, so these frames have nothing to draw on.
    flight->playEffect();
    frame(5);
    Node* first = put("");
    flight->setRootNode(first);
    flight->playEffect();
    frame(10);
    EXPECT_NEAR(flight->currentSpeed(), 28.17, 0.01);

    Node* second = put("");
    flight->streakMode = 1;
    flight->setRootNode(second);
    // Setting a new root moves the effect there at once and empties the old one. It also pauses
    // the flight: the speed holds until playEffect is called again.
    EXPECT_TRUE(first->children().empty());
    const auto& lines = second->children().at(0)->children();
    ASSERT_EQ(lines.size(), 60u);
    frame(5);
    EXPECT_NEAR(flight->currentSpeed(), 28.17, 0.01) << "it waits to be played again";
    flight->playEffect();
    engine().resize({960, 640});
    wait(5);
    EXPECT_EQ(second->children().at(0)->position(), Point(480, 320));
    // Line positions are relative to a parent at the window's centre, so a line is in view while
    // its x lies within half the window's width on either side.
    const auto onScreen = [](const Node* line) { return std::abs(line->position().x) <= windowSize().width / 2; };
    EXPECT_GT(std::ranges::count_if(lines, onScreen), 40) << "lines that have left start anew";
    // Fetching the instance yields mode 0 although 1 was set above, so a caller has to set the
    // mode after fetching.
    EXPECT_EQ(KvScreenEffectSpace::getInstance()->streakMode, 0);
}
