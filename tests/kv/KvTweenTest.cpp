/*
 * Plays tween presets on small layouts and reads the nodes back at moments chosen around the delay
 * and the end of the motion. The nodes come from put(), which also places them in the running
 * scene, so that wait() and textsOf() can move them on frame by frame. Several cases start a
 * second effect on a node that has already been through one, because leftovers of the first must
 * not shape the second.
 */
#include "kv/KvTween.h"
#include "tests/kv/KvStage.h"

using KvTweenTest = KvStage;

TEST_F(KvTweenTest, PresetsStartAndEndWhereTheySay)
{
    struct Look {
        float x, scaleX, scaleY;
        // Rows leave out opacity and visibility where the sprite ends fully opaque and visible.
        int opacity = 255;
        bool visible = true;
    };
    // Each plays on a sprite at x 100 with the scale 2, waits 0.5 s and takes 0.5 s.
    const struct {
        void (*play)(Node*);
        Look waiting, done;
    } kCases[] = {
        {[](Node* n) { KvTween::BlinkShow(n, .5f, .5f); }, {100, 2, 2, 255, false}, {100, 2, 2}},
        {[](Node* n) {
             KvTween::MoveFrom(n, {7, 0}, .5f, .5f);
         },
         {7, 2, 2},
         {100, 2, 2}},
        {[](Node* n) {
             KvTween::MoveInFrom(n, {7, 0}, .5f, .5f);
         },
         {7, 2, 2},
         {100, 2, 2}},
        {[](Node* n) {
             KvTween::ScaleShowAndMove(n, {7, 0}, .5f, .5f);
         },
         {7, 0, 2},
         {100, 1, 1}},
        {[](Node* n) { KvTween::ScaleShow(n, .5f, .5f); }, {100, 0, 0}, {100, 1, 1}},
        {[](Node* n) { KvTween::ScaleShowStartNotZeroScale(n, .5f, .5f); }, {100, 2, 2}, {100, 1, 1}},
        {[](Node* n) { KvTween::ScaleOpenShowVertical(n, .5f, .5f, false, false); }, {100, 1, 0}, {100, 2, 2}},
        {[](Node* n) { KvTween::ScaleOpenShowVertical(n, .5f, .5f, true, true); }, {100, 1, 0}, {100, 1, 1, 0, false}},
        {[](Node* n) { KvTween::Opacity(n, 256 + 40, .5f, .5f); }, {100, 2, 2}, {100, 2, 2, 40}},
        {[](Node* n) { KvTween::ZoomAndFadeTo(n, 3, 9, .5f, .5f); }, {100, 2, 2}, {100, 3, 3, 9}},
    };
    const auto expect = [](const Node* node, const Look& look) {
        EXPECT_NEAR(node->position().x, look.x, 0.01);
        EXPECT_NEAR(node->scaleX(), look.scaleX, 0.01);
        EXPECT_NEAR(node->scaleY(), look.scaleY, 0.01);
        // The Opacity row asks for 256 + 40 = 296 and expects 40, so just the low eight bits
        // count.
        EXPECT_EQ(node->opacity(), look.opacity);
        EXPECT_EQ(node->isVisible(), look.visible);
    };
    for (const auto& one : kCases) {
        SCOPED_TRACE(&one - kCases);
        // The presets in the table must accept a null node and do nothing that fails.
        one.play(nullptr);
        Node* sprite = put("<sprite tag='1' at='100,0' scale='2'" + kCoin + "/>")->childByTag(1);
        one.play(sprite);
        // 0.4 s lies inside the 0.5 s delay, so the start look must already be set. The next wait
        // reaches 1.4 s, past the end at 1 s.
        wait(0.4f);
        expect(sprite, one.waiting);
        wait(1);
        expect(sprite, one.done);
        EXPECT_FALSE(sprite->hasActions());
    }
}

TEST_F(KvTweenTest, TypesWholeCharactersAndStartsOverWithTheWholeText)
{
    auto* label = put("<label tag='1' text=\"'a별c'\"/>")->childByTag<Label>(1);
    KvTween::WriteText(label, 0, 0.1f);
    EXPECT_EQ(textsOf(label, 15), (Texts{"_", "a_"}));
    // The label reads "a_" when typing starts over. The full text has to come from elsewhere than
    // the label's current words, or the rest would be lost.
    KvTween::WriteText(label, 0, 0.1f);
    EXPECT_EQ(textsOf(label, 60), (Texts{"_", "a_", "a별_", "a별c"}));
    EXPECT_FALSE(label->hasActions());

    label->setDummyString("no", 2);
    KvTween::WriteText(label, 0, 0.1f, true);
    EXPECT_EQ(textsOf(label, 60), (Texts{"_", "n_", "no"}));

    KvTween::WriteTextEndHide(label, 0, 0.1f);
    wait(1.2f);
    EXPECT_TRUE(label->isVisible());
    EXPECT_TRUE(label->opacity() == 255);
    wait(0.6f);
    EXPECT_FALSE(label->isVisible());
}

TEST_F(KvTweenTest, HiddenChildrenTakeNoTurn)
{
    Node* row = put("<node tag='1'/><node tag='2' visible='no'/><node tag='3'/>");
    KvTween::ShowChildren(row, 0.2f, 0.5f);
    wait(0.6f);
    EXPECT_TRUE(row->childByTag(1)->isVisible());
    EXPECT_FALSE(row->childByTag(3)->isVisible());
    // The third child appears between 0.6 and 0.8 s, which fits one step at 0.2 + 0.5 = 0.7 s. A
    // turn spent on the hidden second child would make it later.
    wait(0.2f);
    EXPECT_TRUE(row->childByTag(3)->isVisible());
    EXPECT_FALSE(row->childByTag(2)->isVisible());
}

TEST_F(KvTweenTest, AStripAnimatesOnlyWhatTheWindowShows)
{
    Node* strip = put("<sprite tag='1' at='50,0'" + kCoin + "/><sprite tag='1' at='3000,0' opacity='9'" + kCoin +
                      "/><node at='20,0'/>");
    const auto& items = strip->children();
    KvTween::UpdateItemNode(strip, 0, 0.5f);
    EXPECT_EQ(items[0]->opacity(), 0);
    // The item at x 3000 is outside the window: its opacity goes from 9 straight to the final 255,
    // without an action.
    EXPECT_EQ(items[1]->opacity(), 255);
    EXPECT_FALSE(items[1]->hasActions());
    wait(1);
    EXPECT_EQ(items[0]->opacity(), 255);
    EXPECT_FALSE(items[2]->hasActions()) << "an item without a width waits for ever";

    KvTween::HideOverlay(strip, 0, 0.5f);
    EXPECT_EQ(items[0]->opacity(), 255);
    EXPECT_EQ(items[1]->opacity(), 0);
    wait(1);
    EXPECT_EQ(items[0]->opacity(), 0);
}

TEST_F(KvTweenTest, ATextThatComesWhileTheOldOneIsTypedStands)
{
    auto* label = put("<label tag='1' text=\"'12000'\"/>")->childByTag<Label>(1);
    KvTween::WriteText(label, 0, 0.1f);
    // At 0.25 s typing is still under way, so the next step must notice the foreign text and stop.
    wait(0.25f);
    label->setText("13500");
    wait(1);
    EXPECT_EQ(label->text(), "13500");
    EXPECT_FALSE(label->hasActions());
}
