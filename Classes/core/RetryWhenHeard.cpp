#include "core/RetryWhenHeard.h"

#include "core/Popups.h"
#include "core/Shared.h"
#include "core/Tags.h"
#include "engine/scene/Director.h"

#include <algorithm>

RetryWhenHeard& retryWhenHeard()
{
    return shared<RetryWhenHeard>();
}

// --- Questions ---

bool RetryWhenHeard::sendQuestions(bool isWanted)
{
    bool any = false;
    for (const Question& question : std::exchange(mQuestions, {})) {
        if (question.scene && question.scene != runningScene()) {
            hold(question); // covered
        } else if (question.scene) {
            any = true;
            mLeaving = question;
            mLeaving->isWanted = isWanted;
            HttpGet::getInstance()->send(question.id, question.address, question.handler, question.options);
        }
    }
    mLeaving.reset();
    return any;
}

bool RetryWhenHeard::knowsOrder(const std::string& lost) const
{
    return std::ranges::count(mQuestions, lost, &Question::lostOrder) > 0;
}

void RetryWhenHeard::followTo(Scene* scene)
{
    for (Question& question : mQuestions)
        question.scene = scene;
}

void RetryWhenHeard::forget()
{
    mQuestions.clear();
    mScreens.clear();
}

// --- Screens ---

void fillScreen(Node* screen, const std::function<void()>& fill)
{
    retryWhenHeard().fillScreen({screen, fill});
}

void RetryWhenHeard::fillScreen(const Filling& filling)
{
    std::erase_if(mScreens, [&](const Filling& earlier) { return earlier.screen == filling.screen; });
    const bool isOpenedInDoubt =
        std::ranges::any_of(mQuestions, [](const Question& each) { return each.scene == runningScene(); });
    const bool isAgain = mFilling && mFilling->lacksAnswer; // a page that hangs mustn't be asked for ever
    const auto filled = std::make_shared<Filling>(Filling{filling.screen, filling.fill, isAgain});
    goOn(filled, filling.fill);
    if (isOpenedInDoubt)
        mScreens.push_back(*filled);
}

void RetryWhenHeard::orderLeaves()
{
    if (mFilling)
        mFilling->fill = {};
}

void RetryWhenHeard::goOn(const std::shared_ptr<Filling>& filling, const std::function<void()>& step)
{
    const auto before = std::exchange(mFilling, filling);
    step();
    mFilling = before;
}

void RetryWhenHeard::answer(const ReplyHandler& handler, const Reply& reply, const std::shared_ptr<Filling>& filling)
{
    if (filling && filling->lacksAnswer && reply.isAccepted() && tryAgain == popups().getPopup(tags::kError))
        popups().closePopup(tags::kError);
    goOn(filling, [&] { handler(reply); });
    if (filling && !filling->lacksAnswer && reply.isLost())
        mScreens.push_back({filling->screen, filling->fill, true});
}

void RetryWhenHeard::fillScreens()
{
    for (const Filling& each : std::exchange(mScreens, {}))
        if (each.fill && each.screen && each.screen->isRunning())
            goOn(std::make_shared<Filling>(each), each.fill);
}
