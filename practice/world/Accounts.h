#pragma once

#include <json/json.h>

#include <cstdint>
#include <string>

/// Which game account has which empire in which galaxy, and which provider's account leads to which game account.
class Accounts
{
public:
    /// Stands for whoever signs in first: the empires that the galaxy starts with become theirs.
    static constexpr const char* kFirstComer = "first";

    Accounts() = default;
    explicit Accounts(Json::Value saved) : mTree(std::move(saved)) {}
    static bool isSound(const Json::Value& saved);
    const Json::Value& tree() const { return mTree; }

    void welcome(const std::string& account);
    void settle(const std::string& account, int server, int64_t empire);
    /// The empire is nobody's any more; false when it wasn't anybody's.
    bool evict(int64_t empire);
    /// 0 when there is none.
    int64_t empireOf(const std::string& account, int server) const;
    bool hasEmpire(const std::string& account) const { return !mTree["homes"][account].empty(); }
    /// The empires move to the new id; false when they would replace its own.
    bool rename(const std::string& account, const std::string& to);

    void link(const std::string& providerAccount, int64_t account);
    /// 0 when there is none.
    int64_t linkedTo(const std::string& providerAccount) const { return mTree["links"][providerAccount].asInt64(); }
    /// For a new game account; no device has such a short id.
    int64_t unusedNumber() const { return 900000 + mTree["links"].size(); }

private:
    Json::Value mTree = Json::objectValue;
};
