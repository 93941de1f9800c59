/*
 * Fills a popup with the texts and picture of a design and takes the player to the research scene.
 * The button first requests the technologies, and goTech() runs as the callback of that request.
 * There the item's attribute decides which tree the scene opens with.
 */
#include "mailbox/VeskInfoReceiveDesignPopup.h"

#include "core/Openers.h"
#include "core/Requests.h"
#include "data/DataItem.h"
#include "engine/layouts/Layout.h"

void VeskInfoReceiveDesignPopup::bind(Binder& layout)
{
    ResultPopup::bind(layout);
    bindDetails(layout);
    BIND(layout, mOpt1, mOpt2);
    layout.button("onGoTechClicked", this, &VeskInfoReceiveDesignPopup::onGoTechClicked);
}

void VeskInfoReceiveDesignPopup::setActionData(const std::string& icon, const std::string& name,
                                               const std::string& desc, const std::string& opt1,
                                               const std::string& opt2)
{
    // Without an icon the picture is hidden, so that none from the layout shows through.
    setShown(mImage, !icon.empty());
    showPicture(icon);
    setText(mName, name);
    setText(mDesc, desc);
    setText(mOpt1, opt1);
    setText(mOpt2, opt2);
}

void VeskInfoReceiveDesignPopup::send_A04101()
{
    requestTechnologies({this, &VeskInfoReceiveDesignPopup::goTech});
}

void VeskInfoReceiveDesignPopup::goTech()
{
    // An item with attribute 5 opens the scene with mode 16. One with neither attribute, or a
    // `subject` of 0, leaves the popup standing.
    constexpr struct {
        int attribute, tree;
    } kTrees[] = {{2, 15}, {5, 16}}; // alien weapons, alien devices
    for (const auto& [attribute, tree] : kTrees) {
        if (subject != 0 && DataItem::isVailedIdwithAttribute(subject, attribute)) {
            removeFromParent();
            replaceWithFeatureScene("VeskResearchScene", {.mode = tree});
        }
    }
}
