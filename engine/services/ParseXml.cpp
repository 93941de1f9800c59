/*
 * Parses XML within limits of size and depth; an empty text from `parseXml` means success, any
 * other names the reason.
 */
#include "engine/services/ParseXml.h"

#include "engine/services/Files.h"

namespace
{
/// All that reads a tree calls itself for each level; this walk doesn't.
struct ShallowWalk : pugi::xml_tree_walker {
    static constexpr int kDeepest = 64;
    bool for_each(pugi::xml_node&) override { return depth() < kDeepest; }
};
} // namespace

std::string parseXml(pugi::xml_document& document, const std::string& text, ptrdiff_t* place)
{
    document.reset();
    if (text.size() > kLargestXml)
        return "it is too large";
    const pugi::xml_parse_result result = document.load_buffer(text.data(), text.size());
    // Walked before the result is looked at, since a failed parse can leave a partial tree. The
    // walker's false ends the walk and makes `traverse` false.
    if (ShallowWalk walk; !document.traverse(walk)) {
        document.reset();
        return "its elements are nested too deeply";
    }
    // Set on success too, but not after the two returns above.
    if (place)
        *place = result.offset;
    return result ? "" : result.description();
}

bool readXml(pugi::xml_document& document, const std::string& name)
{
    const auto content = files().read(name, kLargestXml);
    return content && parseXml(document, *content).empty();
}
