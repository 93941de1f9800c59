#pragma once

#include "announcement/BoardPage.h"
#include "announcement/BoardPictures.h"

#include <array>

/// The versus event's help tab: up to two pages of a board that the operator serves.
class VersusHelp : public Object
{
public:
    void bind(Binder& layout) override;
    /// Fetches what is missing of the board and its pictures first. Without a board the tab stays empty.
    void show();
    void hide();

private:
    static bool requestHelpData();
    void setCurrentHelpContent();
    void onHelpTabClicked(Object* sender);

    /// Fetched once for as long as the game runs.
    static inline std::vector<BoardRow> mPages;
    size_t mPage = 0;
    Ref<BoardPictures> mPictures = create<BoardPictures>("vsevent_help_%d.jpg");
    Ref<BoardPage> mBoard = create<BoardPage>();
    Ref<Node> mHelpNode, mNoHelp;
    std::array<Ref<Button>, 2> mHelpTab;
};
