#pragma once

#include "core/HttpGet.h"

#include <memory>

/// What a silent server owes: questions that wait, and screens that lack an answer. All of it is asked for once the
/// server is heard from again, whatever it answers. Reached as `retryWhenHeard()`; docs/requests.md tells the whole
/// way.
class RetryWhenHeard : public Object
{
public:
    struct Filling {
        Weak<Node> screen;
        std::function<void()> fill;
        int losses = 0; // a page that hangs mustn't be asked for ever
    };

    /// The last answer of the game's own server was a good one.
    bool isHeard = false;
    /// A transfer has failed. Until the status page is in, questions wait.
    bool awaitsStatusPage = false;
    /// The order whose answer got lost then, or the answer to the question that followed it.
    std::string lostOrder;
    /// The order that was just carried out, or may have been, until the next request leaves or the player presses
    /// something else: mostly that request fetches what it has changed.
    std::string doneOrder;
    /// If the last request got no answer, it leaves again by itself.
    bool isRepeated = false;
    /// The dialog that says to try again, which a screen does by itself. There is none for an order, nor while the
    /// server is said to be under maintenance.
    Weak<Node> tryAgain;

    /// `order` is the one that it tells of, if any; a question that has waited before knows that.
    void hold(HttpGet::Request question, const std::string& order = "");
    /// False when none belongs to the running scene.
    bool sendQuestions(bool isWanted = false);
    /// Asks at once, if something that waits tells what has become of this order; else false.
    bool askAbout(const std::string& order);
    /// The questions of a scene that has gone belong to the new one.
    void followTo(Scene* scene);
    bool isEmpty() const { return mQuestions.empty(); }
    void forget();

    void fillScreen(Node* screen, const std::function<void()>& fill);
    /// The screen that is being filled, if `target` is it or lies in it: the last answer is still awaited.
    std::shared_ptr<Filling> fillingOf(const Object* target);
    void orderLeaves(const Object* target);
    void answer(const HttpGet::Request& request, const Reply& reply, const std::shared_ptr<Filling>& filling);
    void fillScreens();

private:
    std::shared_ptr<Filling> fill(const Filling& filling);

    std::vector<HttpGet::Request> mQuestions;
    std::string mAskedAbout; // the order that the last of them to leave is about
    double mAskedAt = 0;
    bool mOwesCovered = false; // the server was heard from while their scene was covered
    std::vector<Filling> mScreens;
    std::vector<std::weak_ptr<Filling>> mFillings; // each held by the questions that it has sent
};

RetryWhenHeard& retryWhenHeard();

/// Fills a screen that has just entered, or fetches what it shows. After a bad moment of the line that happens once
/// more by itself, so nobody has to leave and come back; a fill that has sent an order is never repeated.
void fillScreen(Node* screen, const std::function<void()>& fill);
