#pragma once

#include "engine/scene/Director.h"

class VeskModalLayer;

/// An open popup that says itself what the back key does to it.
class HearsBackKey
{
public:
    virtual void backKeyPressed() = 0;

protected:
    ~HearsBackKey() = default;
};

/// The open popups: children of the running scene, known by their tags. Reached as `popups()`.
class Popups : public Object
{
public:
    void addModalPopup(VeskModalLayer* popup, Node* parent = nullptr);
    void addPopup(Node* node, Node* parent = nullptr);
    Node* getPopup(int tag) const;
    /// The open popup of a class, whatever its tag; of two the upper.
    template <class T> T* get() const
    {
        T* found = nullptr;
        if (runningScene())
            for (Node* child : runningScene()->children())
                if (auto* popup = dynamic_cast<T*>(child))
                    found = popup;
        return found;
    }
    bool hasPopup(int tag) const { return getPopup(tag) != nullptr; }
    bool hasPopup() const { return hasPopupExceptTag(0); }
    bool hasPopupExceptTag(int tag) const;
    /// The open popup that the back key closes next, or null.
    Node* front(const Node* scene = runningScene()) const;
    void closePopup(int tag);
    /// As the back key would, unless it has closed by itself.
    void close(Node* popup);
    /// One press of the back key. False when no popup is open: then the screen takes it.
    bool closeFront();
    bool closePopupSeq(bool = true) { return !closeFront(); }
    void setClosePopupDelay(float seconds);
    void closePopupDelay(float dt);
    bool closeDelayActive = false;
    /// Tells the player when the current server is closed for entry; true when it is.
    bool showServerErrorPopup();

private:
    static void pressBackKey(Node* popup);
};

Popups& popups();
