/*
 * Lays out and animates a fleet's buff icons from the keyframes of its course. First prepare hides
 * all icons and keeps those whose buff the course has; then each update asks the course for their
 * values at a time and compares them with the ones last shown. Values from kOn up take a place in
 * the row, and switchOn brings the icon in when its value has changed.
 */
#include "warprocess/screen/WarBuffIcons.h"

#include "engine/drawing/Sprite.h"
#include "engine/services/Files.h"
#include "engine/services/Log.h"
#include "engine/time/Action.h"
#include "warprocess/actors/WarFleetCourse.h"

namespace
{
constexpr int kQuickReload = 3162;
constexpr int kAllResistDown = 131; // comes with a hit, so no buff skill fades it in

// Earlier actions may have left the icon faded or enlarged, so it goes back to full opacity and
// size 1 first.
void playFromRest(Node* icon, Action* action)
{
    icon->setOpacity(255);
    icon->setScale(1);
    icon->run(action);
}

void showBuffFadeOut(Node* icon)
{
    playFromRest(icon, act::sequence({act::scaleTo(0.5f, 5), act::fadeOut(0.5f)}));
}

void showBuffBlink(Node* icon)
{
    playFromRest(icon, act::sequence({act::scaleTo(0.25f, 3), act::scaleTo(0.25f, 1)}));
}

void showEnchanter(Node* icon)
{
    const std::string path = format("img/eff_battle/battle-buff-%d-enchanter.png", icon->tag());
    if (auto* sprite = dynamic_cast<Sprite*>(icon); sprite && files().exists(path))
        sprite->setImage(path);
}
} // namespace

void WarBuffIcons::prepare(Node* container, const WarFleetCourse& course)
{
    mContainer = container;
    mIcons.clear();
    if (!container)
        return;
    for (const Ref<Node>& icon : container->children()) {
        icon->setVisible(false);
        if (course.getBuffKeyframes(icon->tag()))
            mIcons.push_back({icon});
    }
}

bool WarBuffIcons::update(const WarFleetCourse& course, float time)
{
    bool quickReloadEnded = false;
    int place = 0;
    for (Icon& icon : mIcons) {
        const int value = course.isActiveBuff(icon.node->tag(), time);
        const bool changed = value != icon.value;
        if (value >= WarFleetCourse::kOn) {
            const float width = icon.node->contentSize().width;
            // Places count only the icons that are on, from 0: with icons 40 wide the second
            // stands at 40 * 1.5 = 60, and it closes up when the one before it ends.
            icon.node->setPosition(width * (place++ + 0.5f), icon.node->position().y);
            if (changed) {
                switchOn(icon, value);
                mContainer->setContentSize({width * place, mContainer->contentSize().height});
            }
        } else if (changed && value == WarFleetCourse::kOff) {
            showBuffFadeOut(icon.node);
            quickReloadEnded |= icon.node->tag() == kQuickReload;
        } else if (changed) {
            icon.node->setVisible(false);
        }
        icon.value = value;
    }
    return quickReloadEnded;
}

void WarBuffIcons::switchOn(Icon& icon, int value)
{
    if (value == WarFleetCourse::kOnAsEnchanter)
        showEnchanter(icon.node);
    else if (value == WarFleetCourse::kBlink)
        showBuffBlink(icon.node);
    // Has to follow the blink, which sets full opacity; an icon that was already on keeps its
    // opacity.
    if (icon.value < WarFleetCourse::kOn)
        icon.node->setOpacity(0); // the skill that brings it fades it in
    if (icon.node->tag() == kAllResistDown)
        icon.node->run(act::fadeIn(0.5f));
    icon.node->setVisible(true);
}
