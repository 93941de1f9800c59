#pragma once

#include "engine/controls/Button.h"
#include "engine/controls/Menu.h"
#include "engine/objects/Callback.h"
#include "engine/time/Timelines.h"

#include <array>
#include <functional>
#include <initializer_list>
#include <source_location>
#include <string>
#include <string_view>
#include <vector>

/// Connects a layout's names and handlers with an object, in its `bind`:
///
///     BIND(layout, mTitle, mName);
///     BIND_OPTIONAL(layout, mNote);
///     layout.members("mSort_%d", mSort, 1);
///     layout.row(2, {{"mIcon%d", icon}, {"mAmount%d", amount}});
///     layout.button("onCloseButtonClicked", this, &Popup::onCloseButtonClicked);
///
/// What a layout lacks, or has as another kind, is logged with who asked, and an empty member of its class takes its
/// place where nobody sees it: code goes on as if it was there. An optional one stays null; no shipped layout needs to
/// have it.
class Binder
{
public:
    using Where = std::source_location;
    enum Need { Required, Optional };

    /// The Ref that a member goes to, whatever its class.
    struct Slot {
        template <class T>
        Slot(Ref<T>& target)
            : ref(&target), put([](void* ref, Node* node) {
                  auto& slot = *static_cast<Ref<T>*>(ref);
                  slot = dynamic_cast<T*>(node);
                  return slot != nullptr;
              }),
              make([]() -> Node* { return create<T>(); })
        {
        }
        void* ref;
        bool (*put)(void* ref, Node* node);
        Node* (*make)();
    };

    /// For a member whose name is another than its slot's.
    void member(const std::string& name, Slot slot, Need need = Required, Where where = Where::current());
    /// "mTitle, mName": one name for each slot. Called through BIND.
    void named(std::string_view names, std::initializer_list<Slot> slots, Need need, Where where);

    /// Rows of numbered members: "mIcon%d" from `first` on. An array has one for each slot, a vector grows.
    template <class T, size_t Count>
    void members(const std::string& pattern, std::array<Ref<T>, Count>& slots, int first = 0, Need need = Required,
                 Where where = Where::current())
    {
        for (size_t i = 0; i < Count; ++i)
            member(numbered(pattern, first + static_cast<int>(i)), slots[i], need, where);
    }
    template <class T>
    void members(const std::string& pattern, std::vector<Ref<T>>& slots, int first = 0, Where where = Where::current())
    {
        constexpr int kMostMissing = 10; // in a row
        int end = first;
        for (int i = first; i < end + kMostMissing; ++i)
            if (find(numbered(pattern, i), where))
                end = i + 1;
        if (end == first)
            return; // another layout of the same owner
        slots.clear();
        slots.resize(static_cast<size_t>(end - first));
        for (int i = first; i < end; ++i)
            member(numbered(pattern, i), slots[static_cast<size_t>(i - first)], Required, where);
    }

    /// The parts of one of several rows, each named by a pattern like "mIcon%d" and the row's number.
    struct Part {
        const char* pattern;
        Slot slot;
    };
    void row(int number, std::initializer_list<Part> parts, Need need = Required, Where where = Where::current());

    /// For buttons and sliders. The method takes nothing, (sender) or (sender, event).
    template <class T, class C, class... Taken>
    void button(const std::string& name, T* target, void (C::*method)(Taken...), Where where = Where::current())
    {
        connect(name, ControlHandler(target, method), where);
    }
    /// The same for a piece of code that belongs to `target`, as a table of buttons has it.
    void button(const std::string& name, Object* target, const std::function<void()>& pressed,
                Where where = Where::current())
    {
        connect(name, ControlHandler(target, [pressed](Object*, ControlEvent) { pressed(); }), where);
    }
    /// For menu items. The method takes nothing or (sender).
    template <class T, class C, class... Taken>
    void menu(const std::string& name, T* target, void (C::*method)(Taken...), Where where = Where::current())
    {
        connect(name, MenuHandler(target, method), where);
    }

    /// For the test that reads every layout: told what a `bind` needs, and what neither class nor owner has taken.
    struct Watcher {
        virtual void asked(const std::string& name, const Where& where, bool found) = 0;
        virtual void leftOver(const std::string& name) = 0;
    };
    static inline Watcher* watcher = nullptr;

private:
    friend class LayoutReader;

    struct Entry {
        size_t hash;
        const std::string* name; // of the layout that is being read
        Ref<Node> node;
        bool taken = false;
    };

    Node* find(const std::string& name, const Where& where, Need need = Required);
    Node* standIn(Node* node);
    /// Names the members of a node's class, or of the owner of the layout that has this root.
    void fill(Node* node, Object* owner = nullptr);
    void connect(const std::string& name, const ControlHandler& handler, const Where& where);
    void connect(const std::string& name, const MenuHandler& handler, const Where& where);
    template <class Sender, class Handler>
    void connectAll(const std::string& name, const Handler& handler, const Where& where);
    void tellLeftOver() const;
    static std::string numbered(const std::string& pattern, int number);

    std::vector<Entry> mNames, mHandlers;
    Ref<Node> mStandIns;
};

#define BIND(layout, ...) (layout).named(#__VA_ARGS__, {__VA_ARGS__}, Binder::Required, Binder::Where::current())
#define BIND_OPTIONAL(layout, ...)                                                                                     \
    (layout).named(#__VA_ARGS__, {__VA_ARGS__}, Binder::Optional, Binder::Where::current())

/// Makes a node of a class that layouts name. Its `bind` gets the names and handlers below it.
void registerLayoutClass(const std::string& name, std::function<Node*()> maker);
template <class T> void registerLayoutClass(const std::string& name)
{
    registerLayoutClass(name, [] { return static_cast<Node*>(create<T>()); });
}
std::vector<std::string> layoutClasses();

/// Reads "ccb/NAME" (the ending ".ccbi" is added when missing). Names and handlers that no class of the layout takes go
/// to `owner`. Null for an unreadable file, or when a registered class refuses. Reading never enters a node.
Node* readLayout(const std::string& name, Object* owner = nullptr);
template <class T> T* readLayout(const std::string& name, Object* owner = nullptr)
{
    return dynamic_cast<T*>(readLayout(name, owner));
}
/// The same from bytes in memory.
Node* readLayoutText(std::string_view text, Object* owner = nullptr);
/// Parsed files are cached; drops them.
void forgetLayouts();

/// Looks a text key of a layout up; the game sets it.
void setLayoutTexts(std::function<std::string(const std::string& key)> texts);

/// The mistakes found in layouts since the last call, "file:line: what". Each has also been logged.
std::vector<std::string> takeLayoutMistakes();
/// All that a layout asks for, for the test that reads every layout.
struct LayoutNeeds {
    std::vector<std::string> pictures, sounds, texts, layouts;
};
LayoutNeeds layoutNeeds(const std::string& name);
/// The class of a layout's root; empty when it has none.
std::string layoutClassOf(const std::string& name);

/// The first node of a subtree with that name, handler or class; "VeskFleetOwn/mBackButton" looks inside the first.
Node* findNamed(Node* root, const std::string& name);
/// Presses a button or menu item by its name or its handler's name, with the effect of a tap.
bool press(Node* root, const std::string& name);
