/*
 * Shows the reward popup in its different modes and reads back the amounts in its slots, page by
 * page, along with the number of times it has reported its closing. Rewards reach it by three
 * ways: from lists put into the store beforehand, from an XML entry handed over, or by an id
 * alone. The last test leaves the popup aside and works on a row of reward cards bound to a small
 * layout.
 */
#include "core/StoreWriting.h"
#include "data/Terms.h"
#include "reward/RewardCards.h"
#include "reward/VeskRewardType1Popup.h"
#include "tests/support/Game.h"

namespace
{
using Texts = std::vector<std::string>;

class RewardPopupTest : public GameTest
{
protected:
    RewardPopupTest() { signIn(); }

    void show(int id, const pugi::xml_node& entry, int mode)
    {
        // The callback counts closings in the fixture, so the count runs on over several popups of
        // one test.
        sharedPopups().showRewardType1Popup(id, entry, mode)->setButton0KCallback({runningScene(), [this] {
                                                                                       ++closings;
                                                                                   }});
        settle();
    }

    Texts amounts() const
    {
        Texts amounts;
        // Slots are filled from 0 without gaps, so the first one not shown ends the list. The
        // amount is the label with tag 3.
        for (int slot = 0; shown(format("mItem%d", slot)); ++slot)
            amounts.push_back(find(format("mItem%d", slot))->childByTag<Label>(3)->text());
        return amounts;
    }

    int closings = 0;
};
} // namespace

TEST_F(RewardPopupTest, DrawsComeTenAPageAndAnUnknownOneLetsThePagesOverlap)
{
    Json::Value draws;
    // A draw is worth 5,000 times its index, which makes it recognisable by its amount. Draw 3 has
    // an unknown id and gets no slot.
    for (int i = 0; i < 15; ++i)
        draws.append(json(format(R"({"rid": %d, "num": %d})", i == 3 ? 99 : 1, i)));
    putStore("C14011.reward_rcv_list", draws);
    show(1, {}, VeskRewardType1Popup::kItemDraws); // its first reward is 5,000 gold
    ASSERT_EQ(amounts().size(), 10u);
    // Slot 3 already holds draw 4, and draw 10 moves up into the tenth slot. The second page still
    // starts at draw 10, so 50,000 appears on both.
    EXPECT_EQ(amounts()[3] + " " + amounts()[9], "20,000 50,000");
    tap("mConfirmButton");
    EXPECT_EQ(amounts(), (Texts{"50,000", "55,000", "60,000", "65,000", "70,000"}));
    EXPECT_EQ(closings, 0);
    tap("mConfirmButton");
    EXPECT_EQ(closings, 1);

    // Draws 0 to 10 remain. The first page shows them all but the unknown one, and draw 10 still
    // gets a second page to itself.
    draws.resize(11);
    putStore("C14011.reward_rcv_list", draws);
    show(1, {}, VeskRewardType1Popup::kItemDraws);
    tap("mConfirmButton");
    EXPECT_EQ(amounts(), Texts{"50,000"}) << "one alone has a page, too";
}

TEST_F(RewardPopupTest, AnEntryHasOnePageAndCardsAreNoEntry)
{
    // The reward of type 8 takes no slot, and of the eleven others ten are shown. The rest do not
    // go to a second page: one confirmation closes the popup.
    std::string rewards = "<reward><type>8</type></reward>";
    for (int i = 0; i < 11; ++i)
        rewards += "<reward><type>9</type><code>121</code><num>1200</num></reward>";
    pugi::xml_document entry;
    entry.load_string(("<rewards>" + rewards + "</rewards>").c_str());
    show(0, entry, VeskRewardType1Popup::kProbeSquare);
    EXPECT_EQ(amounts(), Texts(10, "X1200"));
    EXPECT_TRUE(says(term("result_get_reward")));
    tap("mConfirmButton");

    show(21, {}, VeskRewardType1Popup::kBreakthrough);
    EXPECT_TRUE(amounts().empty());
    EXPECT_TRUE(logged("invalid t_type=2"));
    // Closing from outside runs the callback as well: this makes the second closing after the
    // confirmation above.
    popups().closeFront();
    EXPECT_EQ(closings, 2);
}

TEST_F(RewardPopupTest, GiftsAreAddedUpWithResourcesFirst)
{
    // 100 and 1250 of the same resource become 1,350, and 2 and 1 of item 121 become X3. The item
    // stands last although it came first, and the entry with step 7 gets no slot.
    putStore("C11410",
             json(R"([{"step": 2, "step2": 121, "step3": 2}, {"step": 3, "step2": 100}, {"step": 7, "step2": 9},
        {"step": 5, "step2": 2, "step3": 40}, {"step": 3, "step2": 1250}, {"step": 2, "step2": 121, "step3": 1}])"));
    show(0, {}, VeskRewardType1Popup::kGifts);
    EXPECT_EQ(amounts(), (Texts{"1,350", "40", "X3"}));
    EXPECT_TRUE(says(term("element2")));
}

TEST_F(RewardPopupTest, CardsAreArrangedTurnedAndLitOneAtATime)
{
    struct Table : Object {
        RewardCards cards;
        // Names in the layout count from 1 and cards from 0, so first has to match the layout
        // below. That is why mCardBtn2 is card 1.
        void bind(Binder& layout) override { cards.bind(layout, {.first = 1}); }
    };
    const Ref<Table> table = create<Table>();
    const RewardCards& cards = table->cards;
    runningScene()->addChild(
        readLayoutText(R"(<layout><node extends="reward-card" repeat="5" first="1" number="%d"/></layout>)", table));
    // Of the five cards in the layout three are laid out around the middle, so the outer two
    // mirror each other, and the rest are hidden.
    create<RewardPlacer>("type2")->arrange(cards.groups(), 3);
    EXPECT_TRUE(cards[2].group->isVisible());
    EXPECT_FALSE(cards[3].group->isVisible());
    EXPECT_EQ(cards[0].group->position().x, -cards[2].group->position().x);
    EXPECT_EQ(cards.indexOf(find("mCardBtn2")), 1);

    cards[1].turn(false);
    EXPECT_TRUE(cards[1].group->childByTag(20)->isVisible());
    EXPECT_FALSE(cards[1].group->childByTag(10)->isVisible());
    // A light is one extra child of a card. When card 1 flashes, card 0 has lost its glow and is
    // back at this count. The same number serves for both, as the layout repeats one node.
    const size_t parts = cards[0].group->children().size();
    table->cards.glow(0);
    table->cards.flash(1);
    EXPECT_EQ(cards[0].group->children().size(), parts);
    EXPECT_EQ(cards[1].group->children().size(), parts + 1);
}
