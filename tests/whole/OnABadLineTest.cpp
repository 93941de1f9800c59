/*
 * Plays an impatient player on a line that loses answers, and looks for orders paid twice and
 * screens left wrong. For each order a first play on a good line gives the usual faults, and
 * further plays with a seed each lose up to five answers; only faults that the good line doesn't
 * show are reported, with a diary. Within a play keepBooks watches the server's side while pursue
 * acts on the screen, and both draw from one random generator, so that a seed fixes the whole
 * course.
 */
#include "tests/support/Environment.h"
#include "tests/whole/Means.h"
#include "tests/whole/Orders.h"

#include <random>

namespace
{
/// Somebody who wants one thing, while answers get lost: reads whatever opens, and orders again if nothing has told of
/// it and the screen still shows what it showed before. That must not be paid twice, nor leave a screen deaf or stale.
class OnABadLineTest : public OrderSweep
{
protected:
    // SEED=5 with SEEDS=3 plays the seeds 5, 6 and 7; without them it is seed 1 alone. The seed is
    // printed with a fault, so the play can be repeated.
    std::string faultsOf(const std::string& way)
    {
        return eachOrder(way, [this](const Path& path, Node*, const std::string& order) {
            const std::string title = inWords(path) + " " + order;
            const unsigned first = fromEnvironment("SEED", 1), seeds = fromEnvironment("SEEDS", 1);
            const Lines usual = play(path, order, 0).faults;
            std::string faults;
            for (unsigned seed = first; seed < first + seeds; ++seed) {
                const Play bad = play(path, order, seed);
                if (const Lines own = without(bad.faults, usual); !own.empty())
                    faults += title + format(", SEED=%u\n", seed) + listed(own) + bad.diary;
            }
            std::printf("%s\n%s", title.c_str(), faults.c_str());
            std::fflush(stdout);
            return faults;
        });
    }

private:
    // A play's outcome; the diary serves to explain the faults and is printed with them alone.
    struct Play {
        Lines faults;
        std::string diary;
    };

    /// Seed 0 is a good line.
    Play play(const Path& path, const std::string& order, unsigned seed)
    {
        const auto playOnce = [&] {
            // The path goes into the seed, so that one seed doesn't give all orders the same
            // course.
            mChance.seed(seed + static_cast<unsigned>(std::hash<std::string>()(inWords(path))));
            // One to five lost answers, drawn after seeding. Seed 0 loses none.
            mLosses = seed > 0 ? 1 + below(5) : 0;
            log.clear();
            keepBooks(order);
            pursue(path);
            // Doing an order twice is a fault only if it cost something at least once.
            const bool isPaidTwice = mIsPaid && mTimesDone > 1;
            // Losses still open are cancelled, and the game gets time to recover. What untruths
            // finds after that is a lasting fault and not just an answer under way.
            mLosses = 0;
            note("The line is good.");
            closePopups();
            wait(40);
            closePopups();
            return (isPaidTwice ? std::string("it is paid twice") + kEnd : "") + untruths() + kDiary + mDiary;
        };
        const std::string told = inACopy(playOnce, 400);
        // A copy that ends badly may return no separator. Then the whole text counts as faults and
        // the diary stays empty.
        const size_t end = std::min(told.find(kDiary), told.size());
        return {linesOf(told.substr(0, end)), told.substr(std::min(end + 1, told.size()))};
    }

    /// Notes what is asked, lost and paid. From the order on, the next answers get lost, but for those of a kind that
    /// the line spares.
    void keepBooks(const std::string& order)
    {
        // Each of the three kinds is spared with a chance of one half, so in some plays the order
        // itself arrives and only what follows it is lost.
        Names spared;
        for (const std::string& id : {order, std::string("A00000"), std::string("A01200")}) // status page, balance
            if (below(2))
                spared.insert(id);
        // isOrdered and known live in the hook itself and carry over from one request to the next.
        server.everyAnswer = [=, this, isOrdered = false, known = meansOf(veteran())](const PracticeRequest& request,
                                                                                      HttpResponse& response) mutable {
            if (request.id.empty())
                return;
            isOrdered |= request.id == order;
            // Must come before the loss: the server has done the order even if its answer never
            // arrives, and that is the case in which a second one pays twice.
            mTimesDone += request.id == order && Reply::made(json(response.body)).error() == refusal::kNone;
            const bool isLost = isOrdered && mLosses > 0 && !spared.contains(request.id);
            if (isLost) {
                response = {.error = "Connection refused"};
                --mLosses;
            }
            // Only what became less is told; a reward is no payment.
            std::string paid;
            for (const auto& [what, amount] : changes(known, meansOf(veteran())))
                paid += amount < 0 ? format(" %s %+lld", what.c_str(), static_cast<long long>(amount)) : "";
            // The next request is measured from here, so each payment is put down to the request
            // that caused it.
            known = meansOf(veteran());
            mIsPaid |= request.id == order && !paid.empty();
            note("    " + asked(request) + (isLost ? ", lost" : "") + (paid.empty() ? "" : ", paid" + paid));
        };
    }

    // Goes along the path press by press, and returns when something has told of the order, the
    // figures have changed, the screen stays deaf, there is no way on, or the limits are reached.
    void pursue(const Path& path)
    {
        constexpr int kMostOrders = 4, kMostLooks = 30;
        Lines before;
        for (int orders = 0, looks = 0; looks < kMostLooks; ++looks) {
            if (!waitUntil([this] { return whyDeaf().empty(); }, 150))
                return;
            wait(0.7f + static_cast<float>(below(3)));
            Node* button = nullptr;
            // Searches from the end of the path, so the player goes on from the furthest press
            // within reach and starts over if a window has closed. The predicate also sets button,
            // which stays null if none is found.
            const auto next =
                std::find_if(path.rbegin(), path.rend(), [&](const Press& press) { return button = reach(press); });
            // The last press of the path is the order itself.
            if (next == path.rbegin()) {
                const Lines now = linesOf(figures());
                if (orders > 0 && now != before)
                    return note("Sees that something has changed.");
                // Four orders are given; the fifth time he comes here he gives up.
                if (orders++ == kMostOrders)
                    return;
                before = now;
                note("Orders by " + next->name);
                tapAt(middleOf(button));
            } else if (button) {
                note("Presses " + next->name);
                tapAt(middleOf(button));
            } else if (topmost() == runningScene()) {
                return note("Finds no way on.");
            } else {
                note("Reads " + words());
                // A popup after the order is taken as its answer, unless it is the error popup,
                // which says nothing about whether the order was done.
                if (orders > 0 && !popups().hasPopup(tags::kError))
                    return;
                // Held weakly, so that the wait doesn't keep a closed popup alive.
                const Weak<Node> popup = topmost();
                // Either no wait or 60 seconds, so that the answer may overtake the player or come
                // after him.
                wait(static_cast<float>(below(2) * 60));
                if (popup != topmost()) // an answer has come
                    continue;
                if (Node* control = wayOut())
                    tapAt(middleOf(control));
                else
                    engine().backKey();
            }
        }
    }

    // Null if the game is at another place than the press was made. Among controls of the same
    // name the first is taken.
    Node* reach(const Press& press) const
    {
        const std::vector<Node*> all = press.place == placeNow() ? pressable() : std::vector<Node*>();
        const auto found = std::ranges::find(all, press.name, nameOf);
        return found == all.end() ? nullptr : *found;
    }

    static std::string words()
    {
        std::string all = placeNow() + ":";
        for (const Label* label : allOf<Label>(topmost()))
            all += label->isShown() ? " " + label->text() : "";
        std::ranges::replace(all, '\n', ' ');
        return all;
    }

    // From 0 to limit - 1; limit must be above 0. Each call moves the generator on, so an added or
    // dropped draw changes the course of every seed after it.
    int below(int limit) { return static_cast<int>(mChance() % static_cast<unsigned>(limit)); }

    // The clock is cut to its last five digits before the point: 1234567.8 is noted as 34567.8.
    void note(const std::string& line) { mDiary += format("    %7.1f ", std::fmod(serverTime, 100'000)) + line + "\n"; }

    // Divides faults from diary in the text that a copy returns, so neither may contain it.
    static constexpr char kDiary = '\x02';
    std::mt19937 mChance;
    // play doesn't reset the counts, the flag or the diary. It relies on each play running in its
    // own copy, which starts from these values.
    int mLosses = 0, mTimesDone = 0;
    bool mIsPaid = false;
    std::string mDiary;
};
} // namespace

TEST_P(OnABadLineTest, WhoOrdersAgainSinceNothingHasChangedPaysOnce)
{
    enterHub();
    EXPECT_EQ(onEachWay(GetParam(), [this](const std::string& way) { return faultsOf(way); }), "");
}

INSTANTIATE_TEST_SUITE_P(Shares, OnABadLineTest, testing::Range(0, kShares));
