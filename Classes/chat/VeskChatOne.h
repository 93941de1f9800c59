#pragma once

#include "engine/controls/Button.h"
#include "engine/drawing/Sprite.h"

class VeskChatPopup;

/// One line of the chat: who said what how long ago. A tap on an empire's name opens its profile.
class VeskChatOne : public Layer
{
public:
    void bind(Binder& layout) override;
    void setOwner(VeskChatPopup* owner);
    /// `id` is the sender's empire, or that of a notice or system line; `name` may carry the level: "Ace@(Lv27)".
    void setData(int64_t id, const std::string& name, const std::string& text, double timestamp);
    void refreshTimeData();

    /// As the line shows them.
    const std::string& senderName() const { return mName->text(); }
    const std::string& message() const { return mChat->text(); }

private:
    void showKind(bool isAdmin);
    void layOut();
    void updateOddBg();
    void onNameButtonClicked();

    Weak<VeskChatPopup> mOwner;
    Ref<Label> mName, mLevel, mTime, mChat;
    Ref<Button> mNameButton;
    Ref<Sprite> mInfoIcon;
    int64_t mId = 0;
    double mTimestamp = 0; // 0: it shows no time
};
