/*
 * Notes the kit's operations as lists of texts, and keeps the state that later questions are
 * answered from: the last login and the listener of the last payment.
 */
#include "platform/PublisherKit.h"

#include "platform/Recent.h"

YSDKApi* YSDKApi::getInstance()
{
    static YSDKApi instance;
    return &instance;
}

void YSDKApi::note(Call call)
{
    keepRecent(calls, std::move(call));
}

void YSDKApi::logout()
{
    note({"logout"});
    // A fresh record has `ret` 1, so `switchUser` answers false until another login is put in.
    lastLogin = {};
}

bool YSDKApi::switchUser(bool useLaunchUser)
{
    note({"switchUser", std::to_string(useLaunchUser)});
    return lastLogin.ret == 0;
}

void YSDKApi::recharge(const std::string& zone, const std::string& amount, bool canChange, const std::string& picture,
                       const std::string& extras, kit::PayListener* listener)
{
    note({"recharge", zone, amount, std::to_string(canChange), picture, extras});
    payListener = listener;
}

void YSDKApi::buyGoods(const std::string& zone, const std::string& goods, const std::string& picture,
                       const std::string& extras, kit::PayListener* listener)
{
    note({"buyGoods", zone, goods, picture, extras});
    payListener = listener;
}

void YSDKApi::reportEvent(const std::string& name, const Pairs& parameters, bool realTime)
{
    Call call{"reportEvent", name, std::to_string(realTime)};
    // The pair "level" and "3" becomes the one text "level=3", after the name and "1" or "0" for
    // `realTime`.
    for (const auto& [key, value] : parameters)
        call.push_back(key + "=" + value);
    note(std::move(call));
}
