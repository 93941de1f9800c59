/*
 * Answers for the empire's general state, an empty acknowledgement, and a coupon that works once.
 */
#include "practice/shared/Tally.h"

/// The empire as a whole: told before one may ask for anything else.
static PracticeReply empireStatus(Empire& empire, const PracticeRequest&)
{
    // A copy, so the count of discoveries goes into the answer and not into what is kept.
    Json::Value data = empire["C01200"];
    data["step2"] = whole(counted(empire, "discoveries"));
    PracticeReply reply = data;
    reply.isOnlyAQuestion = true;
    return reply;
}

static PracticeReply nothingMore(Empire&, const PracticeRequest&)
{
    return {};
}

static PracticeReply coupon(Empire& empire, const PracticeRequest& request)
{
    std::string code = request.text("code");
    // Small letters are accepted too. Taking each as unsigned matters, as std::toupper is
    // undefined for negative values.
    std::ranges::transform(code, code.begin(), [](unsigned char letter) { return std::toupper(letter); });
    if (code != "WELCOME")
        return PracticeReply::refuse(refusal::kNoSuchCoupon);
    if (empire.has("coupon"))
        return PracticeReply::refuse(refusal::kCouponUsed);
    // The stored code is the mark that makes a second try fail.
    empire["coupon"] = code;
    empire.gain({.crystal = 100});
    return {};
}

static const Answers kStatusAnswers{
    {"A01200", empireStatus},
    {"A01120", nothingMore},
    {"A02303", coupon},
};
