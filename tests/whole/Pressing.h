#pragma once

#include "core/Reply.h"
#include "kv/ChoiceDialog.h"
#include "tests/support/ChosenWays.h"
#include "tests/support/Fork.h"
#include "tests/whole/Places.h"

#include <set>
#include <sstream>

using Names = std::set<std::string>;

inline std::string nameOf(const Node* button)
{
    return button->name().empty() ? button->handlerName() : button->name();
}

inline std::string placeNow()
{
    return nameOf(topmost()) + " " + std::to_string(topmost()->tag());
}

inline Names canBePressed()
{
    Names names;
    for (const Node* button : pressable())
        names.insert(nameOf(button));
    return names;
}

/// Each name once, and no fields.
inline std::vector<Node*> buttonsToPress()
{
    Names tried;
    std::vector<Node*> buttons = pressable();
    std::erase_if(buttons, [&](Node* button) {
        return dynamic_cast<TextField*>(button) || !tried.insert(nameOf(button)).second;
    });
    return buttons;
}

/// With all that the player has chosen.
inline std::string asked(const PracticeRequest& request)
{
    std::string all = request.id;
    for (const auto& [name, value] : request.fields)
        if (!Names{"rc", "key", "version", "time_xxx", "eid"}.contains(name))
            all += " " + name + "=" + value;
    return all;
}

/// The trial's finds on each of the share's ways in, each in a copy of the process.
inline std::string onEachWay(int share, const std::function<std::string(const std::string& way)>& trial, int each = 1)
{
    // Below the limit of a test, which wouldn't name the way.
    const unsigned patience = std::getenv("WAYS") ? 3000 : 500;
    std::string all;
    for (const std::string& way : chosenWays(share, each)) {
        std::printf("the way in to %s\n", way.c_str());
        std::fflush(stdout);
        const std::string faults = inACopy([&] { return trial(way); }, patience);
        std::printf("%s", faults.c_str()); // long sweeps tell as they go
        if (!faults.empty())
            all += "on the way in to " + way + "\n" + faults;
    }
    return all;
}

/// Presses a screen's buttons, each in a copy of the process and so always from the same moment.
class PressingTest : public GameTest, public testing::WithParamInterface<int>
{
protected:
    struct Outcome {
        std::string asked, place, deaf, said;
        Names left;
        bool hasLeft = false; // the place from which it was pressed is gone
    };

    Outcome press(
        Node* button, const std::function<void()>& before = [] {}, int taps = 1)
    {
        constexpr float kBetweenTaps = 0.25f;
        std::istringstream told(inACopy([&] {
            const Weak<Node> start = topmost();
            const Point at = middleOf(button); // `before` may take it away under the finger
            before();
            log.clear();
            std::string asked;
            server.everyAnswer = [&asked, then = server.everyAnswer](const PracticeRequest& request,
                                                                     HttpResponse& response) {
                if (then)
                    then(request, response);
                asked += ordered(request, response);
            };
            for (; taps > 0; --taps) {
                tapAt(at);
                wait(kBetweenTaps);
            }
            const std::string said = answerDialogs();
            std::string outcome = asked + "\n" + placeNow() + "\n" + whyDeaf() + "\n" + said + "\n" +
                                  (start && (start->parent() || dynamic_cast<Scene*>(start.get())) ? "" : "leaves") +
                                  "\n";
            for (const std::string& name : canBePressed())
                outcome += name + "\n";
            return outcome;
        }));
        Outcome outcome;
        std::string leaves;
        for (std::string* part : {&outcome.asked, &outcome.place, &outcome.deaf, &outcome.said, &leaves})
            std::getline(told, *part);
        outcome.hasLeft = !leaves.empty();
        for (std::string name; std::getline(told, name);)
            outcome.left.insert(name);
        return outcome;
    }

private:
    /// With the code of a refusal.
    static std::string ordered(const PracticeRequest& request, const HttpResponse& response)
    {
        if (request.id.empty())
            return "";
        const std::string error = Reply::made(json(response.body)).error();
        return asked(request) + (error == "100" ? "; " : " refused " + error + "; ");
    }

    /// Yes to what is asked first, then no; until all has been quiet for longer than any button rests after a press.
    /// Tells what was said.
    std::string answerDialogs()
    {
        constexpr float kRest = 6;
        std::string said;
        const auto readDialog = [&said] {
            if (!dynamic_cast<Dialog*>(topmost()))
                return false;
            for (const Label* label : allOf<Label>(topmost()))
                said += label->isShown() ? label->text() + " " : "";
            return true;
        };
        settle();
        for (int answers = 0; answers < 6 && readDialog(); ++answers) {
            Node* no = findNamed(topmost(), "mButton1");
            const bool agrees = answers == 0 || !no || !whyUntouchable(no).empty();
            tapAt(middleOf(agrees ? static_cast<Dialog*>(topmost())->button0() : no));
            settle();
        }
        wait(kRest);
        settle(); // something may just be opening, as a battle's result
        readDialog();
        std::ranges::replace(said, '\n', ' ');
        return said;
    }
};
