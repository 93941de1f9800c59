#pragma once

#include "announcement/BoardText.h"
#include "bases/Popup.h"
#include "engine/controls/Button.h"
#include "engine/drawing/Sprite.h"

class ScrollView;
class VeskAnnouncementTitleOne;
struct HttpResponse;

/// The announcement board: the operator's notices as a list of titles, and the chosen one's page with its picture.
/// Pictures are fetched once and kept in the writable folder.
class VeskAnnouncement5 : public Popup
{
public:
    static constexpr int kTag = 112;
    VeskAnnouncement5();
    ~VeskAnnouncement5() override;

    /// Takes the text for every board to come. True when there is news: a notice whose picture isn't kept yet.
    static bool setAnnounceData(const std::string& text);
    /// Called once the board has closed.
    void setChainCallback(const Callback<>& callback) { mChain = callback; }
    void bind(Binder& layout) override;
    void onExit() override;

    bool mbFirstBoard = false;

protected:
    void fill() override;
    void appeared() override;
    void closed() override;

private:
    void requestImage();
    void onRecvImage(const HttpResponse& response);
    void makeTitles();
    void setCurrentContent(size_t row);
    float addLink(const BoardRow& row, float y);
    float addText(const BoardRow& row, float y);
    float addImage(size_t row, float y);
    void hideScrollArrow(ScrollView*) { mScrollArrow->setVisible(false); }
    void onButton0Clicked(Object*, ControlEvent) { close(); }
    void onLinkButtonClicked(Object*, ControlEvent);

    static inline std::vector<BoardRow> mAnnounced;
    const std::vector<BoardRow> mRows = mAnnounced;
    std::vector<Ref<VeskAnnouncementTitleOne>> mTitles;
    /// For each row that has been seen to, whether it has its picture.
    std::vector<bool> mHasImage;
    size_t mSelected = 0;
    bool mFetchesAll = false, mFetching = false;
    Callback<> mChain;

    Ref<ScrollView> mTitleScroll, mBodyScroll;
    Ref<Sprite> mScrollArrow;
    Ref<Button> mButton0, mLinkButton;
    Ref<Label> mBodySample, mHeadlineSample;
};
