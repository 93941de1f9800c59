#pragma once

#include "bases/ResultPopup.h"

/// One of the things that an expedition has brought.
class VeskExpeditionRewardPopup : public ResultPopup
{
public:
    enum Mode { kResource, kItem, kNews };

    VeskExpeditionRewardPopup() : ResultPopup(tags::VeskExpeditionRewardPopup) {}

    /// `next` runs when it has closed, or at once when it can't be shown.
    static void show(Mode mode, const Callback<>& next);
    void bind(Binder& layout) override;

private:
    void fill() override;
    void fillReward(const char* sound, const char* title, const std::string& picture, const std::string& caption);
    void fillNews();

    Mode rewardMode = kResource;
    Ref<Sprite> mItemImg;
    Ref<Label> mItemNum;
    Ref<Node> mNewsEmblem;
};
