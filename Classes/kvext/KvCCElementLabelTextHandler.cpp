/*
 * Types a label's text out behind a trailing underscore. animateTypewrite settles the text, and
 * update, run each frame by the scheduler, shows a longer part of it until the whole stands there
 * without the underscore.
 */
#include "kvext/KvCCElementLabelTextHandler.h"

#include "engine/services/Log.h"
#include "kv/Typewriter.h"

KvCCElementLabelTextHandler::KvCCElementLabelTextHandler()
{
    traceLine("KvCCElementLabelTextHandler create");
}

KvCCElementLabelTextHandler::~KvCCElementLabelTextHandler()
{
    traceLine("KvCCElementLabelTextHandler delete");
}

void KvCCElementLabelTextHandler::animateTypewrite()
{
    stopAllAnimate();
    if (!mTarget)
        return;
    // A restart in mid-run finds a partial text such as "Hel_" in the label and returns to the
    // whole one.
    mText = typewriter::textToType(mTarget->text(), mText);
    mShownBytes = 0;
    mainScheduler().everyFrame({this, &KvCCElementLabelTextHandler::update});
}

void KvCCElementLabelTextHandler::stopAllAnimate()
{
    mainScheduler().cancelAll(this);
}

void KvCCElementLabelTextHandler::update(float)
{
    if (!mTarget) {
        stopAllAnimate();
    } else if (mShownBytes < mText.size()) {
        mTarget->setText(mText.substr(0, mShownBytes) + "_");
        // Passes over UTF-8 continuation bytes, so that substr never cuts a character in two.
        do
            ++mShownBytes;
        while (mShownBytes < mText.size() && !typewriter::beginsCharacter(mText[mShownBytes]));
    } else {
        mTarget->setText(mText);
        // An empty text keeps the label empty until the owner stops the handler.
        if (!mText.empty())
            stopAllAnimate();
    }
}
