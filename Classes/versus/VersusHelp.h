#pragma once

#include "announcement/BoardPage.h"
#include "announcement/BoardPictures.h"

#include <array>

struct HttpResponse;

/// The versus event's help tab: up to two pages of a board that the operator serves.
class VersusHelp : public Object
{
public:
    void bind(Binder& layout) override;
    /// Fetches the board first if need be. Without one the tab stays empty.
    void show();
    void hide();

private:
    void boardArrived(const HttpResponse& response);
    void showPages();
    void setCurrentHelpContent();
    void pictureArrived(size_t page);
    void onHelpTabClicked(Object* sender);

    /// Fetched once for as long as the game runs.
    static inline std::vector<BoardRow> mPages;
    size_t mPage = 0;
    bool mAwaitsBoard = false;
    Ref<BoardPictures> mPictures = create<BoardPictures>("vsevent_help_%d.jpg");
    Ref<BoardPage> mBoard = create<BoardPage>();
    Ref<Node> mHelpNode, mNoHelp;
    std::array<Ref<Button>, 2> mHelpTab;
};
