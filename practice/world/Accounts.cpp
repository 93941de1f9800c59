/*
 * Keeps two maps in one JSON tree: "homes" leads from an account and a galaxy's number to an
 * empire, "links" from a provider's account to a game account. The empires of the galaxy's start
 * wait under the first comer's name until welcome moves them to a real account. isSound checks a
 * saved tree before it is used as such.
 */
#include "practice/world/Accounts.h"

#include <algorithm>

static bool holdsNumbers(const Json::Value& names)
{
    const auto isNumber = [](const Json::Value& value) { return value.isInt64(); };
    return (names.isNull() || names.isObject()) && std::all_of(names.begin(), names.end(), isNumber);
}

bool Accounts::isSound(const Json::Value& saved)
{
    // Must come first, since looking up a name in a JSON value that is neither an object nor null
    // throws.
    if (!saved.isObject())
        return false;
    const Json::Value& homes = saved["homes"];
    return homes.isObject() && !homes.empty() && std::all_of(homes.begin(), homes.end(), holdsNumbers) &&
           holdsNumbers(saved["links"]);
}

void Accounts::welcome(const std::string& account)
{
    // Once the first comer's entry has moved, later calls find nothing under that name and change
    // nothing.
    if (!account.empty())
        rename(kFirstComer, account);
}

void Accounts::settle(const std::string& account, int server, int64_t empire)
{
    mTree["homes"][account][std::to_string(server)] = static_cast<Json::Int64>(empire);
}

bool Accounts::evict(int64_t empire)
{
    for (Json::Value& homes : mTree["homes"]) {
        for (const std::string& server : homes.getMemberNames()) {
            if (homes[server].asInt64() == empire) {
                homes.removeMember(server);
                // Returning at once matters: the loop's object has just been changed, and an
                // empire is looked for in one home only.
                return true;
            }
        }
    }
    return false;
}

int64_t Accounts::empireOf(const std::string& account, int server) const
{
    return mTree["homes"][account][std::to_string(server)].asInt64();
}

bool Accounts::rename(const std::string& account, const std::string& to)
{
    if (hasEmpire(account) && hasEmpire(to))
        return false;
    if (Json::Value empires; mTree["homes"].removeMember(account, &empires))
        mTree["homes"][to] = std::move(empires);
    return true;
}

void Accounts::link(const std::string& providerAccount, int64_t account)
{
    mTree["links"][providerAccount] = static_cast<Json::Int64>(account);
}
