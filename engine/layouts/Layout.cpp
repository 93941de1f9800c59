#include "engine/layouts/Layout.h"

#include "engine/layouts/LayoutReader.h"
#include "engine/scene/Director.h"
#include "engine/services/Files.h"
#include "engine/services/Log.h"

#include <cxxabi.h>

#include <algorithm>
#include <cstdlib>
#include <cstring>
#include <map>
#include <typeinfo>
#include <unordered_map>

// --- Binder ---

Node* Binder::find(const std::string& name, const Where& where, Need need)
{
    // Comparing the hashes first spares a comparison of strings for nearly all entries that don't
    // match.
    const size_t hash = std::hash<std::string>()(name);
    const auto found =
        std::ranges::find_if(mNames, [&](const Entry& entry) { return entry.hash == hash && *entry.name == name; });
    if (watcher && need == Required)
        watcher->asked(name, where, found != mNames.end());
    if (found == mNames.end())
        return nullptr;
    found->taken = true;
    return found->node;
}

/// Every Ref is a pointer and nothing else: whether one is set can be seen whatever its class.
static bool isBound(const void* ref)
{
    static_assert(sizeof(Ref<Node>) == sizeof(void*));
    void* object = nullptr;
    std::memcpy(&object, ref, sizeof(object));
    return object != nullptr;
}

void Binder::member(const std::string& name, Slot slot, Need need, Where where)
{
    // With a node, put() decides, and false means that its class doesn't fit. Without one, it is
    // no mistake if the member is optional or already set.
    Node* node = find(name, where, need);
    // An owner is asked again for each further layout that it reads; what an earlier one has brought stays.
    if (node ? slot.put(slot.ref, node) : need == Optional || isBound(slot.ref))
        return;
    logLine("%s function:%s line:%d: %s %s", where.file_name(), where.function_name(), static_cast<int>(where.line()),
            name.c_str(), node ? "is of another kind in the layout" : "is missing in the layout");
    if (need == Required)
        slot.put(slot.ref, standIn(slot.make()));
}

/// It runs with the layout, so that an action which others wait for comes to its end; but nothing in there is seen.
Node* Binder::standIn(Node* node)
{
    if (!mStandIns) {
        mStandIns = create<Node>();
        mStandIns->setVisible(false);
    }
    Node* parent = create<Node>(); // of its own, since code may show what is around a member
    parent->addChild(node);
    mStandIns->addChild(parent);
    Binder nothing;
    nothing.fill(node);
    return node;
}

void Binder::fill(Node* node, Object* owner)
{
    (owner ? owner : node)->bind(*this);
    if (mStandIns)
        node->addChild(mStandIns);
}

void Binder::named(std::string_view names, std::initializer_list<Slot> slots, Need need, Where where)
{
    // Names and slots are paired by their order. From "title, icon" the first round takes "title"
    // and cuts up to "icon", the second takes "icon" and leaves nothing. A blank before a comma
    // would become part of the name.
    for (const Slot& slot : slots) {
        const size_t end = std::min(names.find(','), names.size());
        member(std::string(names.substr(0, end)), slot, need, where);
        names.remove_prefix(std::min(names.find_first_not_of(", \n", end), names.size()));
    }
}

void Binder::row(int number, std::initializer_list<Part> parts, Need need, Where where)
{
    for (const Part& part : parts)
        member(numbered(part.pattern, number), part.slot, need, where);
}

template <class Sender, class Handler>
void Binder::connectAll(const std::string& name, const Handler& handler, const Where& where)
{
    bool found = false;
    // Several nodes may carry the same handler name, and each one of the right kind gets the
    // handler. One of another kind isn't marked as taken, so tellLeftOver() can still report it.
    for (Entry& entry : mHandlers)
        if (auto* sender = *entry.name == name ? dynamic_cast<Sender*>(entry.node.get()) : nullptr) {
            sender->setHandler(handler);
            found = entry.taken = true;
        }
    if (watcher)
        watcher->asked(name, where, found);
}

void Binder::connect(const std::string& name, const ControlHandler& handler, const Where& where)
{
    connectAll<Control>(name, handler, where);
}

void Binder::connect(const std::string& name, const MenuHandler& handler, const Where& where)
{
    connectAll<MenuItem>(name, handler, where);
}

void Binder::tellLeftOver() const
{
    if (!watcher)
        return;
    for (const auto* entries : {&mNames, &mHandlers})
        for (const Entry& entry : *entries)
            if (!entry.taken)
                watcher->leftOver(*entry.name);
}

std::string Binder::numbered(const std::string& pattern, int number)
{
    std::string name = pattern;
    // Only the first place is filled: "star%d" with 3 gives "star3". A pattern without one gives
    // the same name for every number.
    if (const size_t place = name.find("%d"); place != std::string::npos)
        name.replace(place, 2, std::to_string(number));
    return name;
}

// --- Classes, texts, files ---

namespace
{
std::map<std::string, std::function<Node*()>>& makers()
{
    // Being local to the function, the map is made at the first call, so classes can be registered
    // even while other statics are being set up.
    static std::map<std::string, std::function<Node*()>> map;
    return map;
}

std::unordered_map<std::string, std::shared_ptr<const LayoutElement>>& layouts()
{
    static std::unordered_map<std::string, std::shared_ptr<const LayoutElement>> map;
    return map;
}

std::function<std::string(const std::string&)> gTexts;

std::string plainName(std::string name)
{
    // The endings are tried in this order, one after the other: "Shop.xml.ccbi" becomes "Shop",
    // but "Shop.ccbi.xml" becomes "Shop.ccbi".
    for (const std::string_view ending : {".ccbi", ".xml"})
        if (name.ends_with(ending))
            name.erase(name.size() - ending.size());
    return name;
}
} // namespace

void registerLayoutClass(const std::string& name, std::function<Node*()> maker)
{
    // The later maker wins; `second` is false when the name was there before.
    if (!makers().insert_or_assign(name, std::move(maker)).second)
        layoutMistake(name, "two classes are registered under this name");
}

std::vector<std::string> layoutClasses()
{
    std::vector<std::string> names;
    for (const auto& [name, maker] : makers())
        names.push_back(name);
    return names;
}

const std::function<Node*()>* findLayoutClass(const std::string& name)
{
    const auto maker = makers().find(name);
    // The pointer stays good while further classes are registered, since a std::map doesn't move
    // its entries.
    return maker == makers().end() ? nullptr : &maker->second;
}

void setLayoutTexts(std::function<std::string(const std::string&)> texts)
{
    gTexts = std::move(texts);
}

std::string LayoutValue::words() const
{
    // Without a function for texts the key itself is shown.
    return isKey && gTexts ? gTexts(text) : text;
}

std::shared_ptr<const LayoutElement> layoutFile(const std::string& name)
{
    // The static makes sure that the cache is announced only once, however many layouts are read.
    [[maybe_unused]] static const bool forgets = (files().addCache(forgetLayouts), true);
    const std::string plain = plainName(name);
    if (const auto known = layouts().find(plain); known != layouts().end())
        return known->second;
    const std::unique_ptr<LayoutSource> source = readLayoutSource(plain);
    // A failure isn't remembered, so the next call looks for the file again.
    if (!source)
        return nullptr;
    return layouts()[plain] = std::make_shared<const LayoutElement>(compileLayout(*source));
}

void forgetLayouts()
{
    layouts().clear();
    layoutStyles().forget();
}

Node* readLayout(const std::string& name, Object* owner)
{
    // Holding the pointer keeps the elements alive even if forgetLayouts() is called while nodes
    // are being built.
    const std::shared_ptr<const LayoutElement> root = layoutFile(name);
    return root ? LayoutReader(owner).read(*root, windowSize()) : nullptr;
}

Node* readLayoutText(std::string_view text, Object* owner)
{
    const std::unique_ptr<LayoutSource> source = parseLayoutSource(text);
    return source ? LayoutReader(owner).read(compileLayout(*source), windowSize()) : nullptr;
}

// --- What the test of all layouts asks ---

namespace
{
void addNeeds(const Timelines::Set& timelines, LayoutNeeds& needs)
{
    for (const Timelines::Timeline& timeline : timelines)
        for (const Timelines::Track& track : timeline.tracks)
            for (const Timelines::Key& key : track.keys)
                if (!key.text.empty())
                    (track.property == Timelines::Property::Sound ? needs.sounds : needs.pictures).push_back(key.text);
}

void addNeeds(const LayoutElement& element, LayoutNeeds& needs)
{
    if (element.timelines)
        addNeeds(*element.timelines, needs);
    // A nested layout is only named, not followed: whoever wants its needs has to ask for them
    // separately.
    if (!element.nested.empty())
        needs.layouts.push_back(plainName(element.nested));
    for (const auto& [attribute, value] : element.properties) {
        if (attribute->type == LayoutAttribute::Type::Words && value.isKey)
            needs.texts.push_back(value.text);
        // Only values with a folder count: "ui/back.png" is listed, "back.png" isn't.
        if (attribute->type == LayoutAttribute::Type::File && value.text.find('/') != std::string::npos)
            needs.pictures.push_back(value.text);
    }
    for (const LayoutElement& child : element.children)
        addNeeds(child, needs);
}
} // namespace

LayoutNeeds layoutNeeds(const std::string& name)
{
    LayoutNeeds needs;
    if (const std::shared_ptr<const LayoutElement> root = layoutFile(name))
        addNeeds(*root, needs);
    return needs;
}

std::string layoutClassOf(const std::string& name)
{
    const std::shared_ptr<const LayoutElement> root = layoutFile(name);
    return root ? root->className : "";
}

// --- Finding and pressing ---

namespace
{
bool isOfClass(const Node& node, const std::string& name)
{
    const char* mangled = typeid(node).name();
    // A mangled name has no "::" in it, so a class is sought by its bare name: "Shop" finds
    // game::Shop, while "game::Shop" ends here.
    if (!std::strstr(mangled, name.c_str())) // spares nearly every node the slow part
        return false;
    int status = 0;
    char* readable = abi::__cxa_demangle(mangled, nullptr, nullptr, &status);
    // The colons keep "Shop" from matching game::BigShop. The node's own class is compared, not
    // its bases.
    const bool same = readable && (name == readable || std::string_view(readable).ends_with("::" + name));
    // __cxa_demangle allocates the text with malloc; freeing the null of a failure does nothing.
    std::free(readable);
    return same;
}

Node* findFirst(Node* root, const std::string& name)
{
    // The node itself comes first, then each child with all that is below it, so an early branch
    // wins over a later node that lies higher.
    if (root->name() == name || root->handlerName() == name)
        return root;
    for (const Ref<Node>& child : root->children())
        if (Node* found = findFirst(child, name))
            return found;
    return nullptr;
}

Node* findFirstOfClass(Node* root, const std::string& name)
{
    if (isOfClass(*root, name))
        return root;
    for (const Ref<Node>& child : root->children())
        if (Node* found = findFirstOfClass(child, name))
            return found;
    return nullptr;
}
} // namespace

Node* findNamed(Node* root, const std::string& name)
{
    size_t from = 0;
    // For "Shop/buy" the parts are 0 to 4 and 5 to 8; then `from` is 9, past the size of 8, and
    // the loop ends. Each part is sought at any depth below the last find, which is itself
    // included, and as a class only if no name fits. A part that isn't found gives null.
    while (root && from <= name.size()) {
        const size_t to = std::min(name.find('/', from), name.size());
        const std::string part = name.substr(from, to - from);
        Node* found = findFirst(root, part);
        root = found ? found : findFirstOfClass(root, part);
        from = to + 1;
    }
    return root;
}

bool press(Node* root, const std::string& name)
{
    // The reference keeps the node alive if its handler takes it out of the tree.
    const Ref<Node> found = findNamed(root, name);
    if (!found || !found->isShown())
        return false;
    // A disabled control isn't pressed and ends in false. True says that the event was sent, not
    // that anyone handled it.
    if (auto* control = dynamic_cast<Control*>(found.get()); control && control->isEnabled()) {
        control->sendEvent(ControlEvent::TouchUpInside);
        return true;
    }
    if (auto* item = dynamic_cast<MenuItem*>(found.get()); item && item->isEnabled()) {
        item->activate();
        return true;
    }
    return false;
}
