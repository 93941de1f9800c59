#pragma once

#include "engine/controls/Button.h"
#include "engine/drawing/Sprite.h"

#include <vector>

/// A row of buttons that lead to the game's web pages, as the layout template "web-link" lays each out.
class WebLinks
{
public:
    /// Keys of the text table, whose texts are a picture's path and an address.
    struct Link {
        const char *icon, *address;
    };
    static constexpr Link kFanPage{"icon_fanpage", "url_fanpage"}, kCommunity{"icon_communtiy", "url_community"},
        kWiki{"icon_wiki", "url_wiki"}, kSupport{"icon_support", "url_support"}, kTerms{"icon_terms", "url_terms"};

    WebLinks(std::initializer_list<Link> links) : mLinks(links) {}

    void bind(Binder& layout);
    void showIcons();
    void open(const Object* button) const;

private:
    std::vector<Link> mLinks;
    std::vector<Ref<Sprite>> mLinkImg;
    std::vector<Ref<Button>> mLinkButton;
};
