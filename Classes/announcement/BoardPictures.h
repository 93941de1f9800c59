#pragma once

#include "announcement/BoardText.h"
#include "engine/objects/Callback.h"

/// A board's pictures, kept in the writable folder. They come one after the other while the player reads already, so
/// that a silent host holds up nobody.
class BoardPictures : public Object
{
public:
    /// `names` has a "%d" for the row's number. `together`: where one picture is new, all are fetched anew.
    explicit BoardPictures(std::string names, bool together = false) : mNames(std::move(names)), mTogether(together) {}

    /// True when some row names another picture than the one that is kept.
    bool hasNews(const std::vector<BoardRow>& rows) const;
    /// Fetches what is missing and tells the row of each picture that arrives.
    void fetch(const std::vector<BoardRow>& rows, const Callback<size_t>& arrived);
    /// Pictures that arrive from now on aren't told any more.
    void stop() { ++mRun; }
    /// Empty for a row without a picture.
    std::string pathOf(size_t row) const;

private:
    std::string nameOf(size_t row) const;
    void fetchFrom(size_t row);

    std::string mNames;
    bool mTogether;
    std::vector<BoardRow> mRows;
    int mRun = 0; // a picture may arrive after its run was stopped
    Callback<size_t> mArrived;
};
