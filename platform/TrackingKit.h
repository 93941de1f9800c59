#pragma once

#include <cstdint>
#include <deque>
#include <map>
#include <string>

/// The game's reports to the tracking kit. The kit itself isn't part of this build: the last reports are kept here.
class TrackingKit
{
public:
    struct Event {
        std::string category, name;
        int64_t value1 = 0, value2 = 0, value3 = 0;
        bool operator==(const Event&) const = default;
    };
    struct Purchase {
        std::string product, currency;
        double price = 0;
        std::string user;
    };

    void setJavaVM(void* machine) { virtualMachine = machine; }
    /// 1 is the race, 2 the server, 3 the language.
    void setUserCohortVariable(int index, const std::string& value) { cohorts[index] = value; }
    void setUserID(const std::string& id) { userId = id; }
    void setUserLevel(int level) { userLevel = level; }
    void setUserFriendCount(int count) { friendCount = count; }
    void trackEvent(const std::string& category, const std::string& name, int64_t value1 = 0, int64_t value2 = 0,
                    int64_t value3 = 0);
    void trackPurchase(const std::string& product, const std::string& currency, double price, const std::string& user);

    void* virtualMachine = nullptr;
    std::map<int, std::string> cohorts;
    std::string userId;
    int userLevel = 0, friendCount = 0;
    std::deque<Event> events;
    std::deque<Purchase> purchases;
};

TrackingKit& tracking();
