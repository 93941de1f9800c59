/*
 * Looks up the positions for a kind and a count in the file and hands them to the nodes in order.
 * Both arrange and the tuning buttons set mCount and then place everything again.
 */
#include "bases/RewardPlacer.h"

#include "bases/Fill.h"
#include "data/DataFiles.h"
#include "engine/layouts/Layout.h"

#include <algorithm>

template <int Step> void RewardPlacer::onTuningClicked()
{
    // The lower bound is applied last, so the count stays at 1 or more.
    mCount = std::max(std::min(mCount + Step, static_cast<int>(mNodes.size())), 1);
    place();
}

void RewardPlacer::bind(Binder& layout)
{
    for (const char* name : {"mPlusButton", "mMinusButton"}) {
        Ref<Button> tuning;
        layout.member(name, tuning, Binder::Optional);
        setOffered(tuning, false);
    }
    layout.button("onPlusButtonClicked", this, &RewardPlacer::onTuningClicked<1>);
    layout.button("onMinusButtonClicked", this, &RewardPlacer::onTuningClicked<-1>);
}

void RewardPlacer::arrange(std::vector<Ref<Node>> nodes, int count)
{
    mNodes = std::move(nodes);
    mCount = std::min(count, static_cast<int>(mNodes.size()));
    place();
}

void RewardPlacer::place() const
{
    pugi::xml_document file;
    loadXmlDoc(file, "vqeff_pos.xml");
    pugi::xml_node place = file.child("reward_pos_datas")
                               .find_child_by_attribute("reward_pos", "name", mKind.c_str())
                               .find_child_by_attribute("pos_datas", "item_num", std::to_string(mCount).c_str())
                               .child("pos");
    // Nodes and positions advance together. When the positions run out, the next sibling is an
    // empty node, and so are those after it: with three positions and five nodes, the last two are
    // hidden.
    for (Node* node : mNodes) {
        setShown(node, !place.empty());
        if (node && place)
            node->setPosition(place.attribute("x").as_float(), place.attribute("y").as_float());
        place = place.next_sibling("pos");
    }
}
