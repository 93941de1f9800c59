#include "core/Stage.h"

#include "core/Features.h"
#include "core/VeskCommon.h"
#include "engine/drawing/Texture.h"
#include "engine/scene/Director.h"

void Stage::afterChangeScene()
{
    textures().dropUnused();
}

void Stage::scheduleChatTime(float interval)
{
    mainScheduler().schedule(Callback<float>(&common(), &Stage::refreshChatTime), interval);
}

void Stage::refreshChatTime(float)
{
    if (chatPopup)
        features::refreshChatServerTime();
}
