/*
 * Starts the engine without a window for each test and turns a node tree into pixels that can be
 * read one by one: draw renders it, saves it as a PNG and loads that file again. at and isLit read
 * the surface of the latest draw, so a draw has to come before them.
 */
#pragma once

#include "engine/drawing/Renderer.h"
#include "engine/scene/Application.h"
#include "engine/scene/Node.h"
#include "engine/services/Files.h"

#include <gtest/gtest.h>

#include <SDL_image.h>

#include <filesystem>

/// Draws nodes off screen and looks at the pixels.
class PictureTest : public testing::Test
{
protected:
    static constexpr int kWidth = 200, kHeight = 100;

    void SetUp() override
    {
        // An open renderer is kept. A test that wants another one stops the engine and calls SetUp
        // again.
        ASSERT_TRUE(renderer().isOpen() || engine().start(mGame, {.pixels = {kWidth, kHeight}, .window = false}));
    }
    void TearDown() override
    {
        // SDL accepts null here, so a test that draws nothing needs no special case.
        SDL_FreeSurface(mPicture);
        engine().stop();
        std::filesystem::remove(mFile);
    }

    void draw(Node* node, float pixelScale = 1)
    {
        renderer().begin({kWidth, kHeight}, pixelScale);
        node->visit(renderer(), {}, {});
        renderer().end();
        ASSERT_TRUE(renderer().save(mFile));
        SDL_FreeSurface(mPicture);
        mPicture = IMG_Load(mFile.c_str());
        ASSERT_TRUE(mPicture);
    }

    /// The colour as 0xrrggbb; pixels from the upper left.
    int at(int x, int y) const
    {
        // The pitch is the length of a row in bytes and may include padding, so it is not derived
        // from the width.
        const auto* pixel =
            static_cast<const uint8_t*>(mPicture->pixels) + y * mPicture->pitch + x * mPicture->format->BytesPerPixel;
        return pixel[0] << 16 | pixel[1] << 8 | pixel[2];
    }
    bool isLit(int x, int y) const { return at(x, y) != 0; }

    /// A picture of one colour, 0xaabbggrr.
    static Texture* plain(const std::string& name, int width, int height, uint32_t color)
    {
        const std::vector<uint32_t> pixels(static_cast<size_t>(width * height), color);
        return textures().fromPixels(name, width, height, pixels.data());
    }

private:
    struct Game : Application {
        bool launched() override { return true; }
        void background() override {}
        void foreground() override {}
        void ended() override {}
    };
    Game mGame;
    SDL_Surface* mPicture = nullptr;
    // The process number keeps test runs side by side from overwriting each other's picture.
    std::string mFile = testing::TempDir() + "picture" + std::to_string(getpid()) + ".png";
};
