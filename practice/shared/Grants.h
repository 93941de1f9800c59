#pragma once

#include "practice/world/Empire.h"

#include <vector>

/// The goods of one "reward" of the reward table; nothing for the cards that are no goods (multipliers, blanks).
Goods goodsOf(const pugi::xml_node& reward);

/// Grants an entry of the reward table: all of it when its "r_type" is 1, else one of its cards, drawn by chance.
/// Gives the "rid" of each reward that was granted; none when there is no such entry.
std::vector<int> grantReward(Empire& empire, int64_t id);
/// Grants only the card with this "rid".
void grantCard(Empire& empire, int64_t id, int rid);

/// Puts a gift into the mailbox ("C11400"."giftbox_list") and lights its notice. What `data` and `name` mean depends
/// on the kind; `name` is given plain. Gives the gift's id.
int postGift(Empire& empire, int kind, const std::vector<int64_t>& data, const std::string& name = "");
/// One gift for each kind of goods, in the usual form [code, amount, item]. Its row says "present_msg_<kind>".
void postGoods(Empire& empire, int kind, const Goods& goods, const std::string& name = "");
/// The goods of a gift in the usual form.
Goods goodsOfGift(const Json::Value& gift);

/// Owned titles stand in "C18001"."id_list".
bool hasTitle(Empire& empire, int id);
/// A title that is new brings its crystals, and the next reply announces it.
void grantTitle(Empire& empire, int id);
