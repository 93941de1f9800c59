#pragma once

#include "core/Requests.h"

/// Another empire as the lists of friends show it: what the server says, and what the sign-in provider adds.
struct Acquaintance {
    int64_t id = 0;
    int level = 0, title = 0, race = 0;
    int type = 0;
    std::string empireName, userId;
    std::string shownName; ///< with the nickname of a platform friend
    std::string picture;   ///< its address; empty for a guest

    /// Reads an entry of the friends or the referred players: "id", "name", "user_id".
    static Acquaintance ofListEntry(const JsonView& entry);
    /// Reads a request, a suggestion or a referrer: "e_id", "e_name", "u_id".
    static Acquaintance ofOfferEntry(const JsonView& entry);
};

/// The entries of one type, in their order.
std::vector<Acquaintance> offersOfType(const JsonView& list, FriendType type);

void send_A16033(const Acquaintance& who, FriendshipMode mode, const Order& steps);
/// Which of the player's platform friends play, and whom the server suggests.
void send_A16043(bool asReferrers, const ReplyHandler& next);
