#pragma once

#include "bases/ResultPopup.h"
#include "core/Store.h"
#include "engine/services/ParseJson.h"
#include "tests/support/Game.h"

/// Counts the levels and titles that replies bring, and the popups that tell them: the two have to agree.
class NewsCount
{
public:
    explicit NewsCount(ScriptedServer& server)
    {
        server.everyAnswer = [this](const PracticeRequest&, HttpResponse& response) {
            const Json::Value body = parseJson(response.body).value_or(Json::Value());
            const JsonView info = JsonView(body)("info");
            brought[kLevel] += !info("level_up").empty();
            brought[kHeroLevel] += info("hero_level").size();
            brought[kTitle] += info("title_up").size();
        };
    }

    void look()
    {
        for (auto& [name, count] : told) {
            Node* popup = findNamed(runningScene(), name);
            if (popup && std::ranges::count(mSeen, popup, &Ref<Node>::get) == 0) {
                mSeen.emplace_back(popup);
                ++count;
                for (const Node* below : runningScene()->children())
                    if (below != popup && dynamic_cast<const ResultPopup*>(below))
                        covered += name + " covers a result; ";
            }
        }
    }

    /// Results that the player can't read for news.
    std::string covered;

    static constexpr const char *kLevel = "VeskLevelupColonyPopup", *kHeroLevel = "VeskHeroLevelup",
                                *kTitle = "VeskTitleGetNoticePopup";
    std::map<std::string, int> brought{{kLevel, 0}, {kHeroLevel, 0}, {kTitle, 0}}, told = brought;

private:
    std::vector<Ref<Node>> mSeen; // held, so that no later popup gets the address of one
};
