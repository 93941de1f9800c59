#pragma once

#include "announcement/BoardText.h"
#include "engine/objects/Callback.h"

/// Brings a board's pictures into the writable folder, one after the other, behind the loading bar.
class BoardPictures : public Object
{
public:
    /// `names` has a "%d" for the row's number.
    explicit BoardPictures(std::string names) : mNames(std::move(names)) {}

    bool areKept(const std::vector<BoardRow>& rows) const;
    /// Those that aren't kept yet, or `all`.
    void fetch(const std::vector<BoardRow>& rows, bool all, const Callback<>& complete);
    /// Takes the loading bar away; the owner hears nothing more.
    void stop();
    /// Empty for a row without a picture.
    std::string pathOf(size_t row) const;

private:
    std::string nameOf(size_t row) const;
    void fetchNext();
    void take(int run, bool kept);

    std::string mNames;
    std::vector<std::string> mAddresses;
    std::vector<bool> mHasPicture; // for each row that has been seen to
    bool mFetchesAll = false, mFetching = false;
    int mRun = 0; // a picture may arrive after its run was stopped
    Callback<> mComplete;
};
