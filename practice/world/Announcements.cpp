/*
 * Serves the announcement boards, their pictures and a small forum page, all read or made anew at
 * each request. The table at the end ties each path to its function, and WebPages picks among
 * them.
 */
#include "practice/shared/WebPages.h"

static std::string board(World& world, const PracticeRequest& request)
{
    const std::string placeholder = "{host}";
    const char* file = request.path.find("/vsevent-") != std::string::npos ? "versus.tsv" : "announcements.tsv";
    std::string text = contentOf(world.settings().startFolder + "/world/" + file);
    // Goes on behind the inserted host, so that a host which held the placeholder itself couldn't
    // keep the loop running forever.
    for (size_t at = 0; (at = text.find(placeholder, at)) != std::string::npos; at += request.host.size())
        text.replace(at, placeholder.size(), request.host);
    return text;
}

static WebPages::Page picture(const std::string& name)
{
    const std::string path = "/../../" + name;
    // The path is captured by value, because the page outlives this call: it stays in the list of
    // pages and runs with each request.
    return [path](World& world, const PracticeRequest&) { return contentOf(world.settings().dataFolder + path); };
}

static std::string community(World&, const PracticeRequest&)
{
    return "<html><body><h1>Forum</h1>Nobody else is in the practice galaxy.</body></html>";
}

static const WebPages kAnnouncementPages{
    {"/announcement/real/", board},
    {"/announcement/welcome.jpg", picture("img/bg/practice_news_1.jpg")},
    {"/announcement/war.jpg", picture("img/bg/practice_news_2.jpg")},
    {"/announcement/versus1.jpg", picture("img/bg/practice_versus_1.jpg")},
    {"/announcement/versus2.jpg", picture("img/bg/practice_versus_2.jpg")},
    {"/community.html", community},
};
