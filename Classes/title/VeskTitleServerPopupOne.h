#pragma once

#include "engine/controls/Button.h"
#include "engine/drawing/Sprite.h"

class VeskTitleServerPopup;

/// One server in the strip: its picture, its name, whether it is new and how crowded it is.
class VeskTitleServerPopupOne : public Layer
{
public:
    void bind(Binder& layout) override;

    /// All that the settings say about it.
    void showServer(int id);
    void showNew(bool isNew) { mNewImg->setVisible(isNew); }
    void showBusy(int level);
    void setServerImg(const std::string& path) { mServerImg->setImage(path); }
    void setSeverStatus(bool changing) { mServerStatusLbl->setVisible(changing); }
    Button* button() const { return mBackBtn; }

    Weak<VeskTitleServerPopup> mOwner;
    int mListIndex = 0, mOrder = 0;

private:
    void onBackBtnClicked();

    Ref<Button> mBackBtn;
    Ref<Label> mNameLbl, mServerStatusLbl, mBusy;
    Ref<Sprite> mNewImg, mBusyImg, mServerImg;
};
