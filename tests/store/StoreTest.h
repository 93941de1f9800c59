#pragma once

#include "core/Openers.h"
#include "engine/controls/ScrollView.h"
#include "practice/world/Store.h"
#include "tests/support/Game.h"

/// The veteran in the store, the inventory or an exchange shop, before he has bought a package.
class StoreTest : public GameTest
{
protected:
    StoreTest() { changeEmpire(forgetPackages); }

    void openStore(int code, bool firstPurchase = false)
    {
        enterHub();
        pushFeatureScene("VeskMarketScene", {.mode = code, .firstPurchase = firstPurchase});
        frame(3);
        settle();
    }

    /// The shown cell of a list with this tag: a product's code, a reward's id.
    Node* cell(int tag) const
    {
        Node* found = nullptr;
        eachNode(runningScene(), [&](Node* node) {
            if (node->tag() == tag && node->isShown() && ScrollView::around(node))
                found = node;
        });
        return found;
    }

    /// Scrolls to the cell first.
    void tapIn(int tag, const std::string& button)
    {
        Node* row = cell(tag);
        ASSERT_TRUE(row) << "no cell " << tag;
        bringIntoView(row);
        tap(findNamed(row, button));
    }

    static void bringIntoView(Node* row)
    {
        ScrollView* view = ScrollView::around(row);
        const float left = -row->position().x, free = view->viewSize().width - row->contentSize().width;
        view->setOffset({std::clamp(view->offset().x, left, left + std::max(free, 0.0f)), 0});
    }

    std::string textIn(int tag, const std::string& name) const
    {
        const auto* label = dynamic_cast<Label*>(findNamed(cell(tag), name));
        return label && label->isShown() ? label->text() : "";
    }

    void confirmResult() { tap("mConfirmButton"); }
    static int64_t crystals() { return store("info.user.credit").number(); }
};
