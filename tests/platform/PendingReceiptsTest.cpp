/*
 * Tells stories of purchases in which receipts come late, replies are lost and two players take
 * turns, and checks which empire each receipt is booked for. A story is a list of short steps:
 * take() turns a step into calls on the game, the scripted phone or the scripted server, and
 * listen() lets frames pass and notes what has become visible. answer() keeps the server's book in
 * world, beside the list of who has paid. The fixed stories compare the notes word for word. The
 * other tests run several lives of the game, carry world from one to the next and compare the two
 * books at the end.
 */
#include "bridge/PendingReceipts.h"
#include "data/DataMarket.h"
#include "data/Terms.h"
#include "player/info/VeskInfoMyInfoResetPopup.h"
#include "tests/platform/PhoneTest.h"
#include "tests/support/Disk.h"
#include "tests/support/Environment.h"
#include "tests/support/Fork.h"

#include <random>
#include <ranges>

namespace
{
/// Ann and Ben share a phone and the account at its store. Each plays in a galaxy of their own, and their empires have
/// the same number there. The game's server knows a receipt again only when the same empire sends it: whoever else does
/// is paid, too.
class TwoBuyers : public PhoneTest
{
protected:
    // In seconds, 259200, like info.time in the store, to which the steps "days" and "tomorrow"
    // add.
    static constexpr int kThreeDays = 3 * 24 * 60 * 60;
    /// The last is no longer sold for money.
    static constexpr int kX = 3001, kY = 3002, kZ = 1201;

    TwoBuyers()
    {
        signIn();
        // The disk must hold the signed-in state, because "restart" and live() load the settings
        // again and would otherwise fall back to what was there before.
        settings().flush();
        // With equal numbers only the galaxy in the request's path tells the two apart, so a
        // receipt sent for the wrong player would be booked without complaint and show up in the
        // notes.
        world["empires"]["Ann"] = world["empires"]["Ben"] = Json::Int64{kVeteran};
        // Playing as "nobody" means having empire 0: the step makes play() store that number, and
        // buying then ends in 903.
        world["empires"]["nobody"] = 0;
        server.script("A12700",
                      [this](const PracticeRequest& sent, HttpResponse& response) { answer(sent, response); });
    }

    static std::string nameOf(int item) { return item == kX ? "x" : item == kY ? "y" : "z"; }
    // The game's clock, not the phone's. Stories move it by days without waiting.
    static int64_t now() { return store("info.time").number(); }
    void note(const std::string& event) { events += (events.empty() ? "" : ", ") + event; }

    // --- The server: "well", "999" or "lost"; the latter two come before booking, or after it with " booked" ---

    void setMood(const std::string& name)
    {
        // "slow" answers like "well", but the replies are held back until the next "server" step
        // releases them.
        mood = name == "slow" ? "well" : name;
        if (name == "slow")
            server.hold();
        else
            server.release();
    }

    void answer(const PracticeRequest& request, HttpResponse& response)
    {
        // Stores name the field differently, and a request carries one of the two, so joining them
        // gives the receipt in either case.
        const std::string receipt = request.text("receipt") + request.text("txid");
        // isTroubleOver() also writes down when a receipt first met trouble. It is asked only in a
        // "999" mood, so the three days start with the first 999 for that receipt.
        const bool isTrouble = mood.starts_with("999") && !isTroubleOver(receipt);
        std::string error = isTrouble ? "999" : "100";
        // Booking and replying are separate. "lost" books nothing, while "lost booked" books and
        // then loses the reply, so the game can't tell the two apart. "999 booked" gets in by the
        // second half of the condition, since it counts as trouble.
        if ((!isTrouble && mood != "lost") || mood.ends_with(" booked")) {
            Json::Value& buyers = world["booked"][receipt];
            const std::string buyer = buyerWith(request);
            // Must be looked up before the buyer is entered below. The first booking makes a note.
            // A repeat by the same buyer makes none and is answered with 147, unless trouble
            // already decides the answer.
            if (!buyers.isMember(buyer))
                note(buyer + " gets " + nameOf(static_cast<int>(request.number("item_code"))));
            else if (!isTrouble)
                error = "147";
            buyers[buyer] = true;
        }
        const std::string body = R"({"rc": "C12700", "data": {}, "err": ")" + error + "\"}";
        response = mood.starts_with("lost") ? HttpResponse{.error = "Connection reset"}
                                            : HttpResponse{.succeeded = true, .status = 200, .body = body};
    }

    /// After three days, unless the server is sick.
    bool isTroubleOver(const std::string& receipt)
    {
        // Reading a missing entry creates it as null, which marks the first trouble with this
        // receipt.
        Json::Value& first = world["troubles"][receipt];
        if (first.isNull())
            first = Json::Int64{now()};
        return !isSick && now() - first.asInt64() >= kThreeDays;
    }

    std::string buyerWith(const PracticeRequest& request)
    {
        const std::string buyer = request.path.starts_with("/galaxy1") ? "Ann" : "Ben";
        // The number is compared with the player's present empire. A receipt sent for the empire
        // before a reset, say 1001 when the player now has 1011, is booked for "nobody" and makes
        // the checks fail.
        return world["empires"][buyer].asInt64() == request.longNumber("eid") ? buyer : "nobody";
    }

    // --- The players ---

    void play(const std::string& name)
    {
        player = name;
        session().serverId = name == "Ann" ? 1 : 2;
        session().gameBase = format("%s/galaxy%d/veskglo_php", ScriptedServer::kAddress, session().serverId);
        // The game finds the empire in two places, and both must agree before deliver() looks for
        // receipts that belong to it.
        storeTree()["login"]["empire_id"] = storeTree()["info"]["user"]["e_id"] = world["empires"][name];
        pendingReceipts().deliver();
    }

    /// "pay": the money is taken, but the store is late with its receipt. "drop": interrupted, which costs nothing.
    /// "own": ends as "you own it already". "slow": so does cash that is paid at a counter later. "full": nothing can
    /// be stored.
    bool buy(const std::string& how, int item)
    {
        static const std::map<std::string, DesktopPhone::Outcome> outcomes{
            {"buy", Succeeds},     {"full", Succeeds}, {"pay", Silent},  {"drop", Silent},
            {"cancel", Cancelled}, {"own", Refused},   {"slow", Refused}};
        // take() tries this last, so an unknown word ends here and is reported there as a failure
        // of the test.
        if (!outcomes.contains(how))
            return false;
        // While the store still holds an unfinished purchase of the item, another attempt takes no
        // money, so no new payment is written down below.
        const bool wasOwned = phone.unfinishedPurchases.contains(item);
        phone.purchase = outcomes.at(how);
        // The very next write fails. The game is then expected to answer 903 before the store
        // takes money, so no purchase is left open and nothing is entered as paid.
        if (how == "full")
            spoilWrite(1);
        platformModule().buyItem(item, false);
        // The store refuses for now but will have a receipt later, so the purchase is entered by
        // hand for "store" to hand over.
        if (how == "slow")
            phone.unfinishedPurchases.try_emplace(item);
        if (wasOwned || !phone.unfinishedPurchases.contains(item))
            return true;
        // Names the receipt by the number of payments so far, in all lives: the first is
        // receipt-0, the next receipt-1. That keeps names unique even when a new life starts. A
        // dropped purchase is not counted, so its name is used again.
        const std::string receipt = "receipt-" + std::to_string(world["paid"].size());
        phone.unfinishedPurchases[item] = receipt;
        if (how == "drop")
            phone.unfinishedPurchases.erase(item);
        else
            world["paid"][receipt] = player;
        // Brings the last look up to date, so that listen() can report this purchase even if it
        // finishes before the next look.
        unfinished = phone.unfinishedPurchases;
        return true;
    }

    void reset()
    {
        popups().addModalPopup(readLayout<VeskInfoMyInfoResetPopup>("ccb/VeskInfoMyInfoResetPopup"));
        settle();
        // Enabled by hand, so that the tap arrives whatever state the popup opens its button in.
        find<Button>("mButtonConfirm")->setEnabled(true);
        // Only a request that really leaves counts as a reset. While a receipt is awaited the game
        // shows 926 instead, as in "pay x, reset".
        const int before = server.count("A01110");
        tap("mButtonConfirm");
        if (server.count("A01110") > before)
            note("reset");
    }

    static std::vector<std::string> stepsOf(std::string_view story)
    {
        std::vector<std::string> steps;
        for (const auto step : std::views::split(story, std::string_view(", ")))
            steps.emplace_back(step.begin(), step.end());
        return steps;
    }

    void take(const std::string& step)
    {
        // "buy x" splits into "buy" and "x", and "server lost booked" into "server" and "lost
        // booked". A single word has no space and loses its last letter instead: "reset" becomes
        // "rese" and an empty rest. Such steps must therefore be compared whole, through step and
        // not deed.
        const size_t space = std::min(step.find(' '), step.size() - 1);
        const std::string deed = step.substr(0, space), what = step.substr(space + 1);
        const int item = what == "x" ? kX : what == "y" ? kY : kZ;
        // Names come first, as they are looked up among the empires. Whatever no branch knows goes
        // to buy() at the end.
        if (world["empires"].isMember(step))
            play(step);
        else if (deed == "server")
            setMood(what);
        else if (deed == "phone")
            phone.delay = std::stof(what); // until its store answers
        else if (deed == "store")
            phone.handOver(item);
        else if (step == "reset")
            reset();
        else if (step == "closed") // the store's page
            java().callNative("nativeBackEnable");
        else if (step == "new catalogue")
            DataMarket::destroyInstance(); // nothing of the old one is sold any more
        else if (step == "restart")
            settings().load();
        else if (step == "days")
            setStore("info.time", Json::Int64{now() + kThreeDays});
        else if (step == "tomorrow")
            setStore("info.time", Json::Int64{now() + kThreeDays / 3});
        else if (step != "wait" && !buy(deed, item))
            ADD_FAILURE() << "nobody can " << step;
    }

    /// Time passes; what has opened is read and closed.
    void listen(int frames = 60)
    {
        // Sixty frames count as one second.
        frame(frames);
        // Compares the last look with the present one: exchange() hands out the old list while
        // unfinished takes the new. Since this comes before the popups are read, "x finished"
        // stands before "x shown" when both happen within one look.
        for (const auto& [item, receipt] : std::exchange(unfinished, phone.unfinishedPurchases))
            if (!unfinished.contains(item))
                note(nameOf(item) + " finished");
        // Each popup is removed after reading, which brings the next to the front and ends the
        // loop.
        while (Node* popup = popups().front()) {
            std::string words;
            for (const Label* label : allOf<Label>(popup))
                words += label->text() + "|";
            for (const char* code : {"103", "147", "901", "903", "926", "999"})
                if (words.find(errorText(code)) != std::string::npos)
                    note(code);
            // The bar ends a label's text, so "X60|" does not match a label that says "X600".
            for (const auto& [item, crystals] : {std::pair{kX, "X60|"}, {kY, "X320|"}})
                if (words.find(crystals) != std::string::npos)
                    note(nameOf(item) + " shown");
            popup->removeFromParent();
        }
    }

    // --- Lives of the game: it may be killed at any moment ---

    void live(const std::function<void()>& life)
    {
        // The life runs in a copy of the process, and what it changes in memory ends with it, as
        // when the game is killed. Only the files and the text returned here survive. Mood and
        // notes are not part of that text, so each life starts with a server that is well.
        const std::string told = inACopy([&] {
            // Takes up what the previous life left on the disk, not what this process remembers.
            settings().load();
            phone.unfinishedPurchases.clear();
            for (const std::string& item : world["unfinished"].getMemberNames())
                phone.unfinishedPurchases[std::stoi(item)] = world["unfinished"][item].asString();
            setStore("info.time", world["time"]);
            life();
            world["time"] = Json::Int64{now()};
            world["unfinished"] = Json::objectValue;
            for (const auto& [item, receipt] : phone.unfinishedPurchases)
                world["unfinished"][std::to_string(item)] = receipt;
            return Json::FastWriter().write(world);
        });
        world = json(told);
    }

    // One random life of up to 29 steps. It ends wherever the last listen() stops, which may be in
    // the middle of an answer.
    void wander(std::mt19937& chance)
    {
        world["story"].append("(a start)");
        static const std::vector<std::string> steps =
            stepsOf("Ann, Ben, buy x, buy y, pay x, pay y, drop x, drop y, own x, own y, cancel x, cancel y, store x, "
                    "store y, closed, phone 0.1, phone 10, phone 75, reset, days, server well, server 999, "
                    "server lost, server 999 booked, server lost booked");
        // chance is the only source of randomness here, so the same seed gives the same life. A
        // draw added or removed changes all that follow it.
        play(chance() % 2 ? "Ann" : "Ben");
        for (unsigned left = chance() % 30; left > 0; --left) {
            const std::string& step = steps[chance() % steps.size()];
            world["story"].append(step);
            // The game refuses a reset while a receipt is awaited, so the empire must keep its
            // number here too.
            if (step == "reset" && pendingReceipts().areAwaited())
                continue;
            // Stands in for the reset popup: the player goes on with a new empire, ten numbers
            // higher, and the step below becomes a plain sign-in.
            if (step == "reset")
                world["empires"][player] = world["empires"][player].asInt() + 10;
            for (const int item : {kX, kY})
                if (step == "days") // by then the store has handed over what it has
                    phone.handOver(item);
            take(step == "reset" ? player : step);
            // Three times in four less than a second passes, so that steps fall between a request
            // and its reply. Otherwise it is a full minute.
            listen(static_cast<int>(chance() % 4 ? chance() % 60 : 3600));
        }
    }

    /// All goes well from here on.
    void endWell()
    {
        // Four rounds, each followed by three days, so that waits that depend on the clock run out
        // too. Both players come back in each round, because a receipt is delivered only to its
        // own buyer.
        for (int days = 0; days < 12; days += 3, take("days"))
            for (const char* name : {"Ann", "Ben"}) {
                play(name);
                // x gets a second turn after y, in case it could not get through at the first.
                for (const int item : {kX, kY, kX}) {
                    phone.handOver(item);
                    for (int seconds = 0; seconds < 40; ++seconds)
                        listen();
                }
            }
    }

    Json::Value world; // what outlives the game: the store's and the server's books, who has paid, the time
    std::string player, mood = "well", events;
    std::map<int, std::string> unfinished; // at the last look
    bool isSick = false;
};
} // namespace

TEST_F(TwoBuyers, WhatWasPaidArrivesOnceAtItsBuyer)
{
    // In "pay x, Ben, buy x, store x, Ann" the money is taken but no receipt comes. Ben is then
    // turned away with 926, so that Ann's late receipt can't pass for his. When the store hands it
    // over nothing happens until Ann plays again. Then the server books it for her, the purchase
    // is finished and the crystals are shown.
    const struct {
        const char *steps, *events;
    } cases[] = {
        {"server 999, buy x, server well, Ann", "999, Ann gets x, x finished, x shown"},
        {"server 999, buy x, Ann, days, Ann, wait, Ann, wait, server well, buy x",
         "999, x finished, 999, Ann gets x, x finished, x shown"},
        {"server 999, buy x, days, Ann, wait, server well, Ann", "999, Ann gets x, x finished, x shown"},
        {"pay x, Ben, buy x, store x, Ann", "926, Ann gets x, x finished, x shown"},
        {"pay x, wait, own x, tomorrow, Ben, buy x, store x, Ann", "903, 926, Ann gets x, x finished, x shown"},
        {"cancel x, Ben, buy x", "Ben gets x, x finished, x shown"},
        {"pay x, reset, store x, reset", "926, Ann gets x, x finished, x shown, reset"},
        {"server lost booked, buy x, buy y, server well, wait, store x",
         "Ann gets x, 901, Ann gets y, 901, x shown, y finished, y shown, x finished"},
        {"server slow, buy x, buy y, server well, Ben, buy x, buy x",
         "Ann gets x, Ann gets y, y finished, y shown, x shown, x finished, 903, Ben gets x, x finished, x shown"},
        {"server 999, buy x, buy x, Ben, buy x, server well, Ann", "999, 926, 926, Ann gets x, x finished, x shown"},
        {"server lost, buy x, wait, server well, wait", "901, Ann gets x, x finished, x shown"},
        {"pay x, restart, Ben, store x, Ann", "Ann gets x, x finished, x shown"},
        {"nobody, buy x, Ben, buy x", "903, Ben gets x, x finished, x shown"},
        {"full x, Ben, buy x", "903, Ben gets x, x finished, x shown"},
        {"pay x, new catalogue, reset, store x, reset", "926, Ann gets x, x finished, reset"},
        {"phone 10, own y, wait, phone 0.1, pay x, Ben, buy x, store x, Ann",
         "903, 926, Ann gets x, x finished, x shown"},
        {"pay x, wait, phone 10, buy y, wait, own y, wait, Ben, buy x, store x, Ann",
         "Ann gets y, y finished, y shown, 903, 926, Ann gets x, x finished, x shown"},
        {"drop x, wait, buy x, wait, wait, wait, cancel y, Ben, buy y",
         "Ann gets x, x finished, x shown, Ben gets y, y finished, y shown"},
        {"pay x, wait, own x, store x, cancel y, Ben, buy y",
         "903, Ann gets x, x finished, x shown, Ben gets y, y finished, y shown"},
        {"pay x, wait, phone 10, own x, store x, wait, phone 0.1, Ben, buy x",
         "Ann gets x, x finished, x shown, 903, Ben gets x, x finished, x shown"},
        {"phone 10, cancel x, cancel x, wait, phone 0.1, Ben, buy x", "926, Ben gets x, x finished, x shown"},
        {"phone 75, cancel x, wait, phone 0.1, pay y, wait, Ben, buy y, store y, Ann",
         "926, Ann gets y, y finished, y shown"},
        {"drop x, wait, wait, wait, days, Ben, slow x, store x, Ann", "903, Ben gets x, x finished, x shown"},
        {"drop x, wait, wait, wait, cancel y, Ben, buy y", "Ben gets y, y finished, y shown"},
        {"drop x, closed, buy x", "Ann gets x, x finished, x shown"},
        {"phone 75, cancel y, closed, cancel y, closed, wait, pay x, wait, Ben, buy x, store x, Ann",
         "926, Ann gets x, x finished, x shown"},
        {"phone 75, cancel x, wait, phone 0.1, buy x, pay y, wait, Ben, buy y, store y, Ann",
         "Ann gets x, x finished, x shown, 926, Ann gets y, y finished, y shown"},
        {"pay x, wait, wait, wait, wait, phone 10, own x, store x, pay y, wait, Ben, buy y, store y, Ann",
         "Ann gets x, x finished, x shown, 903, 926, Ann gets y, y finished, y shown"},
        {"server slow, buy x, buy y, server well, phone 10, cancel x, store x, pay x, wait, Ben, buy x, store x, Ann",
         "Ann gets x, Ann gets y, y finished, y shown, x shown, x finished, 903, 926, Ann gets x, x finished, x shown"},
    };
    for (const auto& test : cases) {
        // Each story runs in its own copy, so events, mood and the books start afresh for the
        // next.
        const std::string told = inACopy([&] {
            // Here the trouble lasts until the story says "server well", even across "days". The
            // second story depends on it: its receipt is given up and finished without being
            // booked.
            isSick = true;
            play("Ann");
            for (const std::string& step : stepsOf(test.steps)) {
                take(step);
                // Four seconds are enough for a quick answer, and "wait" gives a full minute for
                // whatever the game does later by itself.
                for (int seconds = step == "wait" ? 60 : 4; seconds > 0; --seconds)
                    listen();
            }
            return events;
        });
        // The whole text must match, so a note too many, such as a second "gets x", fails just
        // like a missing one.
        EXPECT_EQ(told, test.events) << test.steps;
    }
}

/// The disk is full for a moment, or the battery empty, wherever it hurts most.
TEST_F(TwoBuyers, APurchaseArrivesWhicheverWriteIsLost)
{
    // live() sets the clock from here, so it needs a value before the first life.
    world["time"] = Json::Int64{now()};
    // The first life counts its writes, and the loop goes on until each of them has been the lost
    // one. With five writes it runs with spoiled from 1 to 5. The limit is read again each time,
    // as a lost write may change how many follow.
    for (int spoiled = 1, writes = 1; spoiled <= writes; ++spoiled) {
        live([&] {
            spoilWrite(spoiled);
            play("Ann");
            take("buy x");
            for (int seconds = 0; seconds < 4; ++seconds)
                listen();
            world["writes"] = writesSoFar();
            spoilWrite(0);
        });
        writes = world["writes"].asInt();
        // The next life starts from whatever reached the disk, with a healthy disk and a store
        // that offers its receipt each second.
        live([&] {
            play("Ann");
            for (int seconds = 0; seconds < 40; ++seconds) {
                phone.handOver(kX);
                listen();
            }
        });
        // Only paid receipts count. If the lost write stopped the purchase before the money was
        // taken, there is nothing to deliver.
        for (const std::string& receipt : world["paid"].getMemberNames())
            EXPECT_EQ(world["booked"][receipt]["Ann"], true) << "write " << spoiled;
        EXPECT_TRUE(world["unfinished"].empty()) << "write " << spoiled;
    }
}

TEST_F(TwoBuyers, WhateverHappensOnTheWay)
{
    const unsigned seed = fromEnvironment("SEED", 1), walks = fromEnvironment("STEPS", 4);
    // Printed so that a failing walk can be repeated by setting SEED to this number.
    std::printf("SEED=%u\n", seed);
    std::mt19937 chance(seed);
    world["time"] = Json::Int64{now()};
    for (unsigned walk = 0; walk < walks && !HasFailure(); ++walk) {
        for (unsigned lives = 1 + chance() % 5; lives > 0; --lives) {
            // Drawn out here because draws made inside the copy don't come back. Otherwise the
            // next life would start from the same state of chance.
            const unsigned fate = chance();
            live([&] {
                std::mt19937 fates(fate);
                wander(fates);
            });
        }
        live([&] { endWell(); });
        for (const std::string& receipt : world["paid"].getMemberNames()) {
            Json::Value buyer;
            buyer[world["paid"][receipt].asString()] = true;
            // Compares the whole entry: it must hold the payer and nobody else. A missing booking
            // fails, and so does one for the other player or for "nobody".
            EXPECT_EQ(world["booked"][receipt], buyer) << receipt << Json::FastWriter().write(world["story"]);
        }
        EXPECT_TRUE(world["unfinished"].empty()) << "never sold again: " << Json::FastWriter().write(world["story"]);
        // Only the story is cleared. Payments and bookings stay, so later walks check the earlier
        // receipts again.
        world["story"] = Json::arrayValue;
    }
}
