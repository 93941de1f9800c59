#include "practice/world/World.h"

/// What one has been told before one may ask for anything else: the empire as a whole.
static PracticeReply status(Empire& empire, const PracticeRequest&)
{
    Json::Value data = empire["C01200"];
    Json::Value& user = empire.info()["user"];
    user["planet_num"] = empire["planets"].size();
    user["hero_num"] = empire["C16000"]["hero_list"].size();
    return data;
}

static PracticeReply nothingMore(Empire&, const PracticeRequest&)
{
    return {};
}

/// "bonus" holds two numbers: whether today's supply drop waits, and how many have been received.
static PracticeReply supplyDrop(Empire& empire, const PracticeRequest&)
{
    Json::Value& bonus = empire.info()["user"]["bonus"];
    int waits = 0;
    int received = 0;
    if (sscanf(bonus.asCString(), "%d %d", &waits, &received) != 2 || !waits)
        return PracticeReply::refuse("105");
    const struct {
        int image;
        Goods goods;
    } drops[] = {
        {151, {.gold = 20000}},
        {121, {.item = 121, .itemNumber = 1}},
        {152, {.mineral = 15000}},
        {506, {.item = 506, .itemNumber = 1}},
        {153, {.element1 = 200}},
        {205, {.item = 205, .itemNumber = 5}},
        {154, {.element2 = 200}},
        {121, {.item = 121, .itemNumber = 2}},
        {507, {.item = 507, .itemNumber = 1}},
        {156, {.crystal = 100}},
    };
    empire.gain(drops[received % std::size(drops)].goods);
    bonus = "0 " + std::to_string(received + 1);
    return {};
}

static PracticeReply coupon(Empire& empire, const PracticeRequest& request)
{
    if (request.text("code") != "WELCOME")
        return PracticeReply::refuse("239");
    if (empire.has("coupon"))
        return PracticeReply::refuse("250");
    empire["coupon"] = request.text("code");
    empire.gain({.crystal = 100});
    return {};
}

static const Answers kAnswers{
    {"A01200", status},
    {"A01120", nothingMore},
    {"A12910", supplyDrop},
    {"A02303", coupon},
};
