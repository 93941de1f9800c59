#pragma once

#include "engine/scene/Node.h"

class VeskMainTop;

/// The parts of the screen that outlive a scene: the top bar, the hub, the chat window. Reached as
/// `stage()`.
class Stage : public Object
{
public:
    Weak<VeskMainTop> mainTop;
    Weak<Node> mainScene;
    Ref<Node> chatPopup;
    void beforeChangeScene() {}
    void afterChangeScene();
    void scheduleChatTime(float interval);
    void refreshChatTime(float dt);
};

Stage& stage();
