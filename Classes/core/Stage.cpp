#include "core/Stage.h"

#include "core/Features.h"
#include "core/Shared.h"
#include "engine/drawing/Texture.h"

Stage& stage()
{
    return shared<Stage>();
}

void Stage::afterChangeScene()
{
    // Pictures that only the screen before shows are still held, and go with the next change: who returns at once
    // decodes nothing.
    frames().dropUnused(); // a battle's weigh 37 MB
    textures().dropUnused();
}

void Stage::scheduleChatTime(float interval)
{
    mainScheduler().schedule(Callback<float>(this, &Stage::refreshChatTime), interval);
}

void Stage::refreshChatTime(float)
{
    if (chatPopup)
        features::refreshChatServerTime();
}
