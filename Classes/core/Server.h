#pragma once

#include "core/HttpGet.h"

// The one way to ask the server. A question only wants to know; an order spends, gives or changes. Both name request,
// page and arguments, and what comes next: by then the answer is in the state store. A refusal ends with its dialog.
// The screens that a step belongs to live on until the answer has come.

/// Options that few questions need.
struct Question {
    ReplyHandler otherwise{}; // it was refused, or its page given up
    bool keep = true;         // false: `next` stores what it needs of the answer
    std::string body{};       // the fields of a POST, the empire's id among them; the address then takes none
    bool showErrors = true;   // false: a refusal has no dialog, and `otherwise` reads its code
    bool unasked = false;     // no tap has asked for it: nobody notices when it fails, or can't leave now
};

/// False when it is unasked and can't leave now.
bool ask(const std::string& request, const std::string& page, const std::vector<Argument>& arguments,
         const ReplyHandler& next, const Question& question = {});

/// Fetches what an order changes, since its answer was lost: the server may have carried it out all the same, and a
/// player who still sees what was before orders, and pays, once more. There is no default, so no order forgets it. A
/// reply with `kGone` tells that what was ordered is gone, since another device was faster.
class IfLost : public ReplyHandler
{
public:
    using ReplyHandler::ReplyHandler;
    IfLost() = delete;
    IfLost(const ReplyHandler& fetch) : ReplyHandler(fetch) {}
};

/// For an order after which the screen shows the truth all the same.
inline IfLost nothingToFetch(const char* /*because*/)
{
    return Callback<>();
}

struct Order {
    IfLost ifLost;
    ReplyHandler done{};
    ReplyHandler refused{};
    Callback<> afterShop{}; // the way on, when a shortage has led to the shop and the player comes back from there
    std::string body{};     // as a question's
    bool waiting = true;
    bool keep = true;
};

void order(const std::string& request, const std::string& page, const std::vector<Argument>& arguments,
           const Order& order);
