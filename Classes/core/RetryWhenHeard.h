#pragma once

#include "core/HttpGet.h"

#include <memory>
#include <optional>

/// What an answer has to bring before the screen shows the truth again. All of it waits for the same moment: the server
/// is heard from, whatever it answers. Reached as `retryWhenHeard()`.
///
/// A question comes here when it is asked while the status page is awaited: mostly for what an order has changed whose
/// answer was lost. On a dead line it would only hold the player up once more. It leaves at that moment, or earlier if
/// the player gives the same order again; if it gets lost, too, it comes back. It is given up when its scene has gone,
/// when its page refuses, and with the sign-in.
///
/// A screen comes here when an answer that it was filled with got lost, or when it was opened while such questions
/// waited. Once they are answered it is filled again, for which its `fill` asks anew. That is tried once.
class RetryWhenHeard : public Object
{
public:
    struct Question {
        std::string id, address;
        ReplyHandler handler;
        SendOptions options;
        Weak<Node> scene; // another one asks for itself
        std::string lostOrder;
        bool isWanted = false; // the player has tapped, and hears of its failure too
    };
    struct Filling {
        Weak<Node> screen;
        std::function<void()> fill;
        bool lacksAnswer = false; // it is filled for the second time, since an answer got lost
    };

    void hold(const Question& question) { mQuestions.push_back(question); }
    /// The one that is just leaving, for whoever sends it.
    const std::optional<Question>& leaving() const { return mLeaving; }
    /// False when none belongs to the running scene.
    bool sendQuestions(bool isWanted = false);
    bool knowsOrder(const std::string& lost) const;
    /// Who has asked and left meanwhile still expects the answers.
    void followTo(Scene* scene);
    bool isEmpty() const { return mQuestions.empty(); }
    void forget();

    void fillScreen(const Filling& filling);
    /// What has sent an order isn't done once more.
    void orderLeaves();
    /// The screen that is just being filled, if any: what is asked meanwhile is for it.
    const std::shared_ptr<Filling>& filling() const { return mFilling; }
    /// What the answer's handler asks in its turn is for the same screen.
    void answer(const ReplyHandler& handler, const Reply& reply, const std::shared_ptr<Filling>& filling);
    void fillScreens();
    /// The dialog that says to try again, which a screen does by itself. There is none for an order, nor while the
    /// server is said to be under maintenance.
    Weak<Node> tryAgain;

private:
    void goOn(const std::shared_ptr<Filling>& filling, const std::function<void()>& step);

    std::vector<Question> mQuestions;
    std::optional<Question> mLeaving;
    std::vector<Filling> mScreens;
    std::shared_ptr<Filling> mFilling;
};

RetryWhenHeard& retryWhenHeard();

/// Fills a screen that has just entered, or fetches what it shows. After a bad moment of the line that happens once
/// more by itself, so nobody has to leave and come back.
void fillScreen(Node* screen, const std::function<void()>& fill);
