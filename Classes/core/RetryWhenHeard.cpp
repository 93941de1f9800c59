/*
 * Keeps what a silent server has left open and asks for it again. A question given to hold() waits
 * with its scene until sendQuestions lets one for the running scene leave and holds the others
 * again. A screen is filled through a shared Filling, which fillingOf finds again from a node;
 * when a reply to it is lost, answer() queues a copy that fillScreens runs later. mFillings has
 * only weak pointers, so a filling lasts as long as somebody else holds it.
 */
#include "core/RetryWhenHeard.h"

#include "core/Popups.h"
#include "core/Shared.h"
#include "core/Tags.h"
#include "engine/scene/Director.h"
#include "engine/time/SteadyClock.h"

#include <algorithm>

RetryWhenHeard& retryWhenHeard()
{
    return shared<RetryWhenHeard>();
}

// --- Questions ---

void RetryWhenHeard::hold(HttpGet::Request question, const std::string& order)
{
    constexpr int kMostChances = 3;
    // Scene and order are noted at the first wait only; a question that is held again keeps both.
    if (!std::exchange(question.hasWaited, true)) {
        question.scene = runningScene();
        question.lostOrder = order;
    }
    // sendQuestions raises `chances` only while the server is heard, so tries during a silence
    // cost nothing. At 3 the question is dropped.
    if (question.chances < kMostChances)
        mQuestions.push_back(question);
}

bool RetryWhenHeard::sendQuestions(bool isWanted)
{
    bool any = false;
    mOwesCovered = false;
    // The list is swapped out first, since hold() puts questions back into it during the loop.
    for (HttpGet::Request& question : std::exchange(mQuestions, {})) {
        if (!any && question.scene == runningScene()) {
            any = true;
            question.isWanted = isWanted;
            question.chances += isHeard;
            mAskedAbout = question.lostOrder;
            mAskedAt = steadySeconds();
            HttpGet::getInstance()->send(question);
        } else if (director().isOnStack(question.scene)) {
            // A question whose scene has left the stack meets neither branch and is dropped,
            // unless followTo has given it a new scene before.
            mOwesCovered |= question.scene != runningScene();
            hold(question); // covered, or it follows the first one's answer: a silent server holds nobody up for each
        }
    }
    return any;
}

bool RetryWhenHeard::askAbout(const std::string& order)
{
    constexpr double kClosingSeconds = 0.5; // it was confirmed before that, in a popup that had to close first
    // The question about this order left less than half a second ago, so its answer serves this
    // call too.
    if (order == mAskedAbout && steadySeconds() < mAskedAt + kClosingSeconds)
        return true;
    const auto isAbout = [&](const HttpGet::Request& question) { return question.lostOrder == order; };
    // Questions about this order move to the front, where sendQuestions looks first: B, A, C
    // becomes A, B, C when asked about A. If `others` starts at the very beginning, there is none.
    const auto others = std::ranges::stable_partition(mQuestions, isAbout);
    return !awaitsStatusPage && others.begin() != mQuestions.begin() && sendQuestions(true);
}

void RetryWhenHeard::followTo(Scene* scene)
{
    for (HttpGet::Request& question : mQuestions)
        if (!director().isOnStack(question.scene)) // a covered one comes back, and shows what was before the order
            question.scene = scene;
}

void RetryWhenHeard::forget()
{
    awaitsStatusPage = isHeard = false;
    lostOrder.clear();
    doneOrder.clear();
    mQuestions.clear();
    mAskedAbout.clear();
    mOwesCovered = false;
    mScreens.clear();
}

// --- Screens ---

void fillScreen(Node* screen, const std::function<void()>& fill)
{
    retryWhenHeard().fillScreen(screen, fill);
}

void RetryWhenHeard::fillScreen(Node* screen, const std::function<void()>& fill)
{
    // An earlier entry for this screen would fill it a second time.
    std::erase_if(mScreens, [&](const Filling& earlier) { return earlier.screen == screen; });
    const bool isOpenedInDoubt =
        std::ranges::any_of(mQuestions, [](const HttpGet::Request& each) { return each.scene == runningScene(); });
    // A part filled inside a screen takes over its count of losses; from 0 a page that hangs would
    // get new tries each time.
    const auto around = fillingOf(screen);
    const auto filled = this->fill({screen, fill, around ? around->losses : 0});
    // Copied after the fill has run: if orderLeaves has emptied the function by then, there is
    // nothing to repeat.
    if (isOpenedInDoubt)
        mScreens.push_back(*filled);
    if (isOpenedInDoubt && mOwesCovered)
        sendQuestions();
}

std::shared_ptr<RetryWhenHeard::Filling> RetryWhenHeard::fill(const Filling& filling)
{
    const auto held = std::make_shared<Filling>(filling);
    // Listed before it runs, so fillingOf can already find it for what the fill sends.
    mFillings.push_back(held);
    filling.fill();
    return held;
}

std::shared_ptr<RetryWhenHeard::Filling> RetryWhenHeard::fillingOf(const Object* target)
{
    const auto liesIn = [](const Node* node, const Object* tree) {
        while (node && node != tree)
            node = node->parent();
        return node != nullptr;
    };
    std::erase_if(mFillings, [](const auto& each) { return each.expired(); });
    const auto* asker = dynamic_cast<const Node*>(target);
    // The newest filling is looked at first. A target that is no Node skips the loop and gives
    // null.
    for (size_t i = mFillings.size(); asker && i-- > 0;) {
        const auto filling = mFillings[i].lock();
        if (filling->screen && (liesIn(asker, filling->screen) || liesIn(filling->screen, asker)))
            return filling;
    }
    return nullptr;
}

void RetryWhenHeard::orderLeaves(const Object* target)
{
    if (const auto filling = fillingOf(target))
        filling->fill = {};
}

void RetryWhenHeard::answer(const HttpGet::Request& request, const Reply& reply,
                            const std::shared_ptr<Filling>& filling)
{
    const bool isAgain = !request.lostOrder.empty() || (filling && filling->losses > 0);
    // Closes the error popup only if it is the very dialog that said to try again; another error
    // stays.
    if (isAgain && reply.isAccepted() && tryAgain == popups().getPopup(tags::kError))
        popups().closePopup(tags::kError);
    request.handler(reply);
    // Losses go from 0 to 1 and from 1 to 2; a filling that stands at 2 isn't queued again.
    if (filling && filling->losses < 2 && reply.isLost())
        mScreens.push_back({filling->screen, filling->fill, filling->losses + 1});
}

void RetryWhenHeard::fillScreens()
{
    // Swapped out, since the loop itself adds to the list.
    for (const Filling& each : std::exchange(mScreens, {}))
        if (each.losses > 1 && !isHeard) // only the status page has answered, once more
            mScreens.push_back(each);
        else if (each.fill && each.screen && each.screen->isRunning())
            fill(each);
}
