/*
 * Checks a text field by what its delegate hears and by the text it ends up with. Form is the
 * field's parent, its delegate and the target of a button below it, and writes all their news into
 * one string, so the order across field and button can be compared. take() empties that string, so
 * an expectation covers just what happened since the last take().
 */
#include "engine/controls/TextField.h"
#include "engine/controls/Button.h"
#include "tests/engine/Stage.h"

namespace
{
struct Form : Layer, TextFieldDelegate {
    void editingBegan(TextField*) override { log += "began "; }
    void editingEnded(TextField*) override { log += "ended "; }
    void textChanged(TextField*, const std::string& text) override { log += "'" + text + "' "; }
    void returned(TextField*) override { log += "return "; }
    void pressed(Object*, ControlEvent) { log += "pressed "; }
    std::string take() { return std::exchange(log, ""); }
    std::string log;
};

struct TextFieldTest : Stage {
    TextFieldTest()
    {
        form = create<Form>();
        root->addChild(form);
        field = put(create<TextField>(), {100, 100, 200, 40}, form);
        field->setDelegate(form.get());
        put(create<Button>(), {100, 300, 200, 40}, form)->setHandler(ControlHandler(form.get(), &Form::pressed));
    }
    Ref<Form> form;
    Ref<TextField> field;
};

TEST_F(TextFieldTest, EachWayToEndTheEditingTellsItsOwn)
{
    using Key = TextField::ReturnKey;
    const std::function<void()> outside = [&] { tap({110, 310}); };
    const std::function<void()> escape = [&] { touches().backKey(), frame(); };
    const std::function<void()> key = [&] { field->returnPressed(); };
    const std::function<void()> removed = [&] { field->removeFromParent(); };
    const std::function<void()> hidden = [&] { form->setVisible(false), frame(); };
    const std::function<void()> disabled = [&] { field->setEnabled(false); };
    struct Case {
        Key returnKey;
        const std::function<void()>& end;
        const char* told;
    };
    // A tap outside ends the editing before the button hears of its press, so "ended" comes first.
    // With Done that tap also counts as a return; with Send it does not.
    const Case cases[] = {
        {Key::Done, outside, "ended return pressed "},
        {Key::Send, outside, "ended pressed "},
        {Key::Done, escape, "ended "},
        {Key::Done, key, "ended return "},
        {Key::Done, removed, "ended "},
        {Key::Done, hidden, "ended "},
        {Key::Done, disabled, "ended "},
    };
    for (const Case& test : cases) {
        SCOPED_TRACE(test.told);
        field->setReturnKey(test.returnKey);
        tap({110, 110});
        EXPECT_EQ(form->take(), "began ");
        tap({150, 110}); // a touch on itself changes nothing
        EXPECT_EQ(TextField::focused(), field);
        test.end();
        EXPECT_EQ(form->take(), test.told);
        EXPECT_FALSE(TextField::focused());
        // Undoes hiding, disabling and removal after whichever case ran, so addChild also meets a
        // field that is still the form's child. The fixture's Ref keeps the field alive while it
        // has no parent.
        form->setVisible(true);
        field->setEnabled(true);
        form->addChild(field);
    }
    field->setReturnKey(Key::Send);
    tap({110, 110});
    field->returnPressed();
    EXPECT_EQ(form->take(), "began return ");
    EXPECT_TRUE(field->isEditing()); // the next message follows
}

TEST_F(TextFieldTest, TakesWhatItMayHold)
{
    struct Case {
        TextField::Mode mode;
        int limit;
        std::string typed, text;
    };
    // Limits count characters, not bytes: four of the Korean text are three syllables and the
    // space. Digits are picked out before the limit applies, so "-12a34 567" gives 12345 and not
    // the 123 found in its first five characters.
    const Case cases[] = {
        {TextField::Mode::Any, 0, "Vesk fleet", "Vesk fleet"},
        {TextField::Mode::Any, 4, "함대를 선택", "함대를 "},
        {TextField::Mode::Any, 3, "a😀é😀", "a😀é"},
        {TextField::Mode::Any, 0, "two\r\nlines\x7f", "twolines"},
        {TextField::Mode::Any, 0, "broken \xff\xe4\xb8 bytes \xe4", "broken  bytes "},
        {TextField::Mode::Digits, 5, "-12a34 567", "12345"},
    };
    for (const Case& test : cases) {
        field->setText("");
        field->setMode(test.mode);
        field->setMaximumLength(test.limit);
        field->startEditing();
        // Text still being composed must give way to what is typed; otherwise the sign would show
        // up in the result.
        field->composing("ㅎ");
        field->typed(test.typed);
        EXPECT_EQ(field->text(), test.text);
    }
    // The field is still in Digits mode with a limit of 5 from the last case, so this also shows
    // that setText keeps letters which typing would lose.
    field->setText("aé대");
    form->take();
    field->erase();
    field->erase();
    EXPECT_EQ(form->take(), "'aé' 'a' ");
    // The third erase takes the "a", the fourth meets an empty text and must leave it empty.
    field->erase();
    field->erase();
    EXPECT_EQ(field->text(), "");
}
} // namespace
