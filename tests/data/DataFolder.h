#pragma once

#include "data/Terms.h"
#include "engine/services/Files.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <unistd.h>

/// A folder of its own for the files that a test gives the game; nothing else is found while it runs.
class DataFolder : public testing::Test
{
protected:
    DataFolder() : mFolder(std::filesystem::temp_directory_path() / ("vesk-data-" + std::to_string(getpid())))
    {
        files().setSearchPaths({mFolder.string()});
        Terms::destroyInstance();
    }
    ~DataFolder() override
    {
        std::error_code error;
        std::filesystem::remove_all(mFolder, error);
    }

    void put(const std::string& name, const std::string& content)
    {
        ASSERT_TRUE(files().write((mFolder / name).string(), content));
        files().contentChanged();
    }
    void remove(const std::string& name)
    {
        std::filesystem::remove(mFolder / name);
        files().contentChanged();
    }

private:
    std::filesystem::path mFolder;
};
