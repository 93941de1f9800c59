#pragma once

#include "engine/scene/Node.h"

#include <json/json.h>

#include <set>
#include <string>
#include <vector>

class Reply;

/// Purchases for money, from the player's tap to the server's last word, and from one run to the next. A receipt is for
/// the empire that was played when its purchase began, and waits until that one is played again. Reached as
/// `pendingReceipts()`.
///
/// The phone's store sells an item again only once its last purchase is finished; until then it hands over the same
/// receipt at every start. "javaIapBuyFinish" names no purchase: it ends the one that was handed over last.
class PendingReceipts : public Object
{
public:
    /// The player buys an item. Else gives the error that tells why not, and nothing changes: the store's no doesn't
    /// say which tap it means, so there is one at a time; while another empire's purchase of the item is open the store
    /// would hand over that one's receipt; and what nobody is noted for is lost.
    std::string begin(int itemCode);
    /// The store has cancelled or failed.
    void cameToNothing();
    /// The store's page is gone, whatever has become of the purchase: the player can buy again.
    void storeHasClosed() { mBusyUntil = 0; }
    /// The store hands over a receipt. It is stored before this returns, and sent by a later frame.
    void add(Json::Value receipt);
    /// An empire enters the game: what waits for it is sent.
    void deliver();
    /// The played empire has paid, or may have, and the server hasn't answered for it.
    bool areAwaited() const;

private:
    struct Tap {
        int item; ///< 0 once the store can only say no to it
        double at;
        Json::Value before; ///< the item's earlier purchase, if it is open
    };
    struct Sending {
        std::string receipt; ///< by what the store has said of it
        bool isNews, isFirst;
        Ref<Node> page;
    };

    void withdraw(Tap& tap);
    void lookSoon();
    void look(float);
    bool send(const Json::Value& receipt);
    void answered(const Sending& sending, const Reply& reply);
    void finishWithStore();

    std::set<std::string> mSent; ///< since the sign-in
    std::string mHandedOverLast, mJustPaid;
    std::vector<Tap> mTaps; ///< that the store hasn't answered
    double mBusyUntil = 0;  ///< by the steady clock: a minute after a tap another may follow
};

PendingReceipts& pendingReceipts();
