/*
 * Opens the chat from the hub and lets the tests speak as the server and read what the window made
 * of it. Lines go in through the scripted server and are read back from the window's own list. The
 * window has to exist before window() or anything built on it is used, since its pointer is
 * followed unchecked; openChat() sees to that.
 */
#pragma once

#include "chat/VeskChatPopup.h"
#include "tests/support/Game.h"
#include "tests/support/ScriptedChat.h"

/// The hub, from which the chat is opened.
class ChatTest : public GameTest
{
protected:
    static VeskChatPopup& window() { return *VeskChatPopup::current(); }

    void openChat()
    {
        enterHub();
        tap("onChatClicked");
    }

    /// A line as the server sends it, said so many seconds ago.
    Json::Value line(const std::string& empireId, const std::string& name, const std::string& message, int ago = 0)
    {
        Json::Value data;
        data["user_id"] = "u" + empireId;
        data["user_empire_id"] = empireId;
        data["user_name"] = name;
        data["user_message"] = message;
        data["timestamp"] = static_cast<int>(window().chatClock()) - ago;
        return data;
    }
    void hear(const std::string& empireId, const std::string& name, const std::string& message, int ago = 0)
    {
        chatServer().say("notify_user_chat", line(empireId, name, message, ago));
        frame();
    }

    // Counts back from the last line: 0 is the newest, 1 the one before. A list that is too short
    // gives a text, so tests can compare without a null check.
    static std::string newest(int n = 0)
    {
        return window().getLastChat(n) ? window().getLastChat(n)->message() : "(none)";
    }
    // Null if the newest line has no such part or it is of another type.
    template <class T = Label> static T* partOfNewest(const std::string& name)
    {
        return dynamic_cast<T*>(findNamed(window().getLastChat(0), name));
    }
    bool canWrite() const
    {
        return find<Button>("mSendButton")->isEnabled() && find<Button>("mChannelButton")->isEnabled() &&
               find<TextField>("mEditBox")->isEnabled();
    }
};
