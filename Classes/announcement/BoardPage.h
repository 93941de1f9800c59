#pragma once

#include "announcement/BoardText.h"
#include "engine/controls/Button.h"
#include "engine/controls/ScrollView.h"
#include "engine/drawing/Sprite.h"

/// One page of a board, as the layout template "board-page" lays it out: picture, headlines, paragraphs and a link.
class BoardPage : public Object
{
public:
    void bind(Binder& layout) override;
    /// Takes the samples and the link button out of sight.
    void prepare();
    /// `picture` is a file, or empty for none.
    void show(const BoardRow& row, const std::string& picture);
    /// False once the player reads further down: a picture that comes late must not disturb him.
    bool isAtTop() const { return mBodyScroll->offset().y <= mBodyScroll->lowestOffset().y; }
    void hideScrollArrow(ScrollView*) { mScrollArrow->setVisible(false); }

private:
    float addLink(const BoardRow& row, float y);
    float addText(const BoardRow& row, float y);
    float addPicture(const std::string& path, float y);
    void onLinkButtonClicked();

    std::string mLink;
    Ref<ScrollView> mBodyScroll;
    Ref<Sprite> mScrollArrow;
    Ref<Button> mLinkButton;
    Ref<Label> mBodySample, mHeadlineSample;
};
