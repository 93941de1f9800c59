#pragma once

#include "announcement/BoardPage.h"
#include "announcement/BoardPictures.h"
#include "bases/Popup.h"
#include "engine/controls/Button.h"

class ScrollView;
class VeskAnnouncementTitleOne;

/// The announcement board: the operator's notices as a list of titles, and the chosen one's page with its picture.
class VeskAnnouncement5 : public Popup
{
public:
    VeskAnnouncement5();
    ~VeskAnnouncement5() override;

    /// Takes the text for every board to come. True when there is news: a notice with another picture.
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
    void pictureArrived(size_t row);
    void makeTitles();
    void setCurrentContent(size_t row);
    void onButton0Clicked() { close(); }

    static inline std::vector<BoardRow> mAnnounced;
    const std::vector<BoardRow> mRows = mAnnounced;
    std::vector<Ref<VeskAnnouncementTitleOne>> mTitles;
    Ref<BoardPictures> mPictures;
    Ref<BoardPage> mPage = create<BoardPage>();
    Callback<> mChain;
    size_t mChosen = 0;

    Ref<ScrollView> mTitleScroll;
    Ref<Button> mButton0;
};
