#pragma once

#include "engine/layouts/Layout.h"
#include "engine/layouts/LayoutElement.h"

#include <memory>
#include <string>
#include <vector>

/// Makes the nodes of one layout and hands the names to who knows them.
class LayoutReader
{
public:
    explicit LayoutReader(Object* owner) : mOwner(owner) {}
    Node* read(const LayoutElement& root, Size window);

private:
    using Targets = std::vector<Weak<Node>>;
    /// The surroundings of an element that is being made.
    struct Around {
        Size size;               // of the parent, or of the room in a box
        Binder* names = nullptr; // of the nearest registered class
        Targets* targets = nullptr;
        bool isRoot = false;
        float width = -1, height = -1; // what the box decides
    };

    Node* build(const LayoutElement& element, const Around& around);
    Node* buildNested(const LayoutElement& element, const Around& around);
    Node* make(const LayoutElement& element);
    void setProperties(Node* node, const LayoutElement& element);
    void setSize(Node* node, const LayoutElement& element, const Around& around);
    void buildChildren(Node* node, const LayoutElement& element, const Around& inside);
    void place(Node* node, const LayoutElement& element, const Around& around);
    void note(Node* node, const LayoutElement& element, const Around& around);
    void add(Node* parent, Node* child, const LayoutElement& element);

    struct Item;
    Size arrange(const LayoutElement& box, Size known, const Around& inside, std::vector<Node*>& made);
    Size arrangeLine(const LayoutElement& box, Size known, const Around& inside, std::vector<Item>& items);
    static void hangLine(const LayoutElement& box, const std::vector<Item>& items, float allShares);
    Size arrangeGrid(const LayoutElement& box, Size known, const Around& inside, std::vector<Item>& items);

    Ref<Object> mOwner;
    Binder mNamesForOwner;
    std::vector<std::shared_ptr<const LayoutElement>> mFiles; // names point into them
    int mDepth = 0, mMade = 0;
    bool mFailed = false;
    bool mInMenu = false;
};

/// A parsed layout from the cache, or from its file; null when it can't be read.
std::shared_ptr<const LayoutElement> layoutFile(const std::string& name);
const std::function<Node*()>* findLayoutClass(const std::string& name);
