/*
 * Keeps one list of pages, which WebPages objects fill as they are constructed, and picks the page
 * for a request's path.
 */
#include "practice/shared/WebPages.h"

#include <fstream>
#include <sstream>

static std::map<std::string, WebPages::Page>& knownPages()
{
    static std::map<std::string, WebPages::Page> pages;
    return pages;
}

WebPages::WebPages(std::initializer_list<std::pair<const char*, Page>> pages)
{
    for (const auto& [key, page] : pages)
        enterOnce(knownPages(), key, page);
}

const WebPages::Page* WebPages::at(const std::string& path)
{
    const Page* best = nullptr;
    size_t longest = 0;
    for (const auto& [key, page] : knownPages()) {
        // A folder may stand anywhere, so "/portraits/" fits "/img/portraits/7.png", but any other
        // key must end the path.
        const bool fits = key.ends_with('/') ? path.find(key) != std::string::npos : path.ends_with(key);
        if (fits && key.size() > longest) {
            best = &page;
            longest = key.size();
        }
    }
    return best;
}

std::string contentOf(const std::string& path)
{
    std::ostringstream bytes;
    // A file that can't be opened adds nothing, which leaves the empty content that means "not
    // found".
    bytes << std::ifstream(path, std::ios::binary).rdbuf();
    return bytes.str();
}
