/*
 * Runs the shared course of a result popup. Filling it starts the sparkle over a blank button,
 * which is stretched over the window once the popup has appeared. A press closes it, and closing
 * runs the caller's callback before goOn asks for the next notices.
 */
#include "bases/ResultPopup.h"

#include "bases/Fill.h"
#include "core/News.h"
#include "data/DataFiles.h"
#include "engine/layouts/Layout.h"
#include "engine/time/Action.h"
#include "kv/KvTween.h"

void ResultPopup::bind(Binder& layout)
{
    BIND(layout, mOverlayContainer);
    BIND_OPTIONAL(layout, mTitle, mConfirmButton, mPopup);
    layout.button("onConfirmButtonClicked", this, &ResultPopup::onConfirmButtonClicked);
}

void ResultPopup::bindDetails(Binder& layout)
{
    BIND(layout, mName, mDesc, mImage);
}

void ResultPopup::showPicture(const std::string& image)
{
    constexpr float kIconHeight = 64, kIconScale = 1.8f;
    if (image.empty())
        return;
    mImage->setImage(isVeskFileExist(image) ? image : "img/asset/inven-m-0.png");
    // A picture up to 64 high is enlarged 1.8 times, 64 to about 115, before it is fitted to its
    // box.
    if (mImage->contentSize().height <= kIconHeight)
        mImage->setScale(kIconScale);
    shrinkToBox(mImage);
}

void ResultPopup::fill()
{
    setButtonBlank(mConfirmButton);
    sparkle();
}

void ResultPopup::appeared()
{
    setButtonFullScreen(mConfirmButton);
}

void ResultPopup::closed()
{
    // The member is emptied before the call, so the old callback can't run twice and one set
    // meanwhile is kept.
    const Callback<> callback = std::exchange(mCallback, {});
    callback();
    goOn();
}

void ResultPopup::goOn()
{
    news().awaitNotices();
}

void ResultPopup::sparkle()
{
    float later = 0;
    for (const Ref<Node>& spark : mOverlayContainer->children()) {
        const float random = KvTween::random();
        spark->setVisible(true);
        spark->setOpacity(0);
        spark->run(
            act::sequence({act::wait(0.01f), act::fadeIn(0.01f), act::fadeOut(random * 0.5f + later), act::hide()}));
        // Each sprite fades a little longer than the one before: the tenth gets 0.027 seconds
        // more.
        later += 0.003f;
    }
    mOverlayContainer->setVisible(true);
}
