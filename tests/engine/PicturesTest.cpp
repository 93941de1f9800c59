/*
 * Checks the drawable nodes and the loading of their files by drawing them and reading single
 * pixels, quad counts and log lines. The fixture gives each test process a folder of its own as
 * the only search path and collects the log in a list, so tests can write whole, cut or damaged
 * files and see how they are received. Many expected places come from counting rows from the top
 * while nodes count upwards from the bottom. Timed tests let the director play frames of a
 * hundredth of a second through wait.
 */
#include "engine/drawing/BitmapLabel.h"
#include "engine/drawing/ColorLayer.h"
#include "engine/drawing/NinePatch.h"
#include "engine/drawing/Particles.h"
#include "engine/drawing/Progress.h"
#include "engine/drawing/SpriteBatch.h"
#include "engine/scene/Director.h"
#include "engine/services/Log.h"
#include "tests/engine/Picture.h"

#include <ctime>
#include <sys/resource.h>

namespace
{
class PicturesTest : public PictureTest
{
protected:
    PicturesTest()
    {
        files().setSearchPaths({mFolder});
        setLogSink([this](const std::string& line) { log.push_back(line); });
    }
    ~PicturesTest() override
    {
        // The sink refers to this fixture, so it has to go before the list it writes to.
        setLogSink({});
        std::filesystem::remove_all(mFolder);
    }
    void write(const std::string& name, const std::string& text) { files().write(mFolder + name, text); }
    static Sprite* white(int width, int height)
    {
        return create<Sprite>(Frame::whole(plain("white", width, height, 0xffffffff)));
    }

    /// A system of white squares from a file with these numbers.
    Particles* particles(const std::map<std::string, float>& numbers)
    {
        // The texture is registered under the name that the file mentions, so no picture file is
        // needed.
        plain("dot", 4, 4, 0xffffffff);
        std::string text = "<plist><dict><key>textureFileName</key><string>dot</string>";
        for (const auto& [key, number] : numbers)
            text += format("<key>%s</key><real>%f</real>", key.c_str(), number);
        write("p.plist", text + "</dict></plist>");
        return create<Particles>("p.plist");
    }
    static void wait(float seconds)
    {
        // Starting half a step late keeps rounding from adding or losing a frame: 0.25 seconds
        // give 25 frames.
        for (float time = 0.005f; time < seconds; time += 0.01f)
            director().frame(0.01f);
    }

    std::vector<std::string> log;

private:
    std::string mFolder = testing::TempDir() + "pictures" + std::to_string(getpid()) + "/";
};

/// A JPEG is judged as the decoder will read it: one that hides its size would take gigabytes, or minutes.
TEST_F(PicturesTest, NoJpegIsDecodedThatIsLargerThanItSeems)
{
    const std::string path = files().searchPaths()[0] + "a.jpg";
    SDL_Surface* plain = SDL_CreateRGBSurfaceWithFormat(0, 40, 30, 24, SDL_PIXELFORMAT_RGB24);
    files().write(path, "");
    IMG_SaveJPG(plain, path.c_str(), 90);
    SDL_FreeSurface(plain);
    const std::string jpeg = files().read(path).value_or("");
    // In a JPEG, FF C0 opens the frame header, which holds the size, and FF DA opens a scan.
    const size_t frame = jpeg.find("\xff\xc0"), scan = jpeg.find("\xff\xda");
    ASSERT_LT(frame, scan);
    ASSERT_LT(scan, jpeg.size());

    // Each piece is its two marker bytes plus the header that follows: 17 bytes for a frame with
    // three colour components, 12 for a scan.
    const std::string small = jpeg.substr(frame, 2 + 17), scanHead = jpeg.substr(scan, 2 + 12), fill(3, '\xff');
    std::string large = small;
    // Two marker bytes, two for the length and one for the precision come first, so height and
    // width begin at 5. 0x2ee0 is 12,000.
    large.replace(5, 4, "\x2e\xe0\x2e\xe0"); // 12,000 x 12,000
    // Works on a copy, so the cases stay independent; a length of 0 inserts the piece without
    // taking anything away.
    const auto with = [&](size_t at, size_t length, const std::string& piece) {
        return std::string(jpeg).replace(at, length, piece);
    };
    std::string scans;
    // At 14 bytes each, the scan headers come to 2.8 MB: a small file that asks for 200,000
    // passes.
    for (int i = 0; i < 200'000; ++i)
        scans += scanHead;

    const struct {
        const char* what;
        std::string content;
        bool isPicture;
    } cases[] = {
        {"as it is", jpeg, true},
        {"fill bytes", with(frame, 0, fill), true},
        {"large", with(frame, small.size(), large), false},
        {"large behind fill bytes", with(frame, small.size(), fill + large), false},
        {"a second, larger header", with(frame, 0, small), false},
        {"a larger one behind it", with(frame + small.size(), 0, large), false},
        {"a second beginning", with(frame, 0, jpeg.substr(0, 2)), false},
        {"many scans", with(scan, 0, scans), false},
        {"no frame", with(frame, small.size(), ""), false},
    };
    for (const auto& [what, content, isPicture] : cases) {
        const Ref<Texture> texture = textures().fromBytes("jpeg", content);
        EXPECT_EQ(texture != nullptr, isPicture) << what;
        EXPECT_TRUE(!texture || texture->size() == (Size{40, 30})) << what;
    }
    for (size_t length = 0; length < jpeg.size(); length += 5)
        textures().fromBytes("jpeg", jpeg.substr(0, length)); // the end is missing: whatever is there is shown
    rusage usage{};
    getrusage(RUSAGE_SELF, &usage);
    // The peak never falls, so one check at the end covers all cases. Linux counts it in
    // kilobytes, which makes the limit about 500 MB; one picture of 12,000 x 12,000 at four bytes
    // a pixel would take 576 MB.
    EXPECT_LT(usage.ru_maxrss, 500'000);
}

/// The decoder goes on behind the file's end for as long as a part says it is.
TEST_F(PicturesTest, NoPngIsDecodedWhosePartsEndOutsideIt)
{
    draw(white(100, 40));
    write("whole.png", "");
    ASSERT_TRUE(renderer().save(files().resolve("whole.png")));
    // A PNG part begins with its length in four bytes, the highest first, then its type. This
    // length is 2,147,483,647, far beyond the end of the file.
    const std::string png = *files().read("whole.png"), length("\x7f\xff\xff\xff", 4), type("teSt");
    // The length stands in front of the type, so the part begins four bytes before its name.
    const size_t pixels = png.find("IDAT") - 4;
    std::string texts;
    // Each of these parts has no content and takes 12 bytes: length, type and checksum. Their
    // number alone must lead to a refusal.
    for (int i = 0; i < 1000; ++i)
        texts += std::string(4, '\0') + type + "\xd2\x1b\x8d\x2a";
    const std::clock_t start = std::clock();
    EXPECT_TRUE(textures().fromBytes("png", png));
    EXPECT_FALSE(textures().fromBytes("png", std::string(png).insert(pixels, length + type)));
    EXPECT_FALSE(textures().fromBytes("png", std::string(png).replace(pixels, 4, length)));
    EXPECT_FALSE(textures().fromBytes("png", std::string(png).insert(pixels, texts)));
    // The clock counts processor time, and all four attempts together have to stay below one
    // second.
    EXPECT_LT(std::clock() - start, CLOCKS_PER_SEC);
}

TEST_F(PicturesTest, ANinePatchKeepsItsCornersAndNeverTurnsInsideOut)
{
    // Red along the upper edge, green along the left one, blue elsewhere.
    std::vector<uint32_t> pixels(24 * 24);
    for (size_t i = 0; i < pixels.size(); ++i)
        pixels[i] = i / 24 < 4 ? 0xff0000ff : i % 24 < 6 ? 0xff00ff00 : 0xffff0000;
    textures().fromPixels("frame", 24, 24, pixels.data());
    const Ref<NinePatch> patch = create<NinePatch>("frame", NinePatch::Insets{8, 6, 2, 2});
    patch->setAnchor(0, 0);
    patch->setPosition(20, 20);
    patch->setPreferredSize({160, 60});
    // Setting the image again must not undo the preferred size.
    patch->setImage("frame");
    draw(patch);
    // The patch fills rows 20 to 79 from the top. The red edge keeps its 4 pixels, rows 20 to 23,
    // and the green one its 6, columns 20 to 25, however far the middle is stretched.
    EXPECT_EQ(at(100, 23), 0xff0000);
    EXPECT_EQ(at(100, 24), 0x0000ff);
    EXPECT_EQ(at(25, 50), 0x00ff00);
    EXPECT_EQ(at(26, 50), 0x0000ff);
    EXPECT_EQ(at(179, 79), 0x0000ff);
    // 51 is a fifth of 255, so full blue becomes 51, or 0x33.
    patch->setOpacity(51);
    draw(patch);
    EXPECT_EQ(at(179, 79), 0x000033);

    // These widths leave no room for both side parts. At 4 the columns 20 to 23 are lit; at 0 and
    // -10 nothing may show, not even a mirrored patch.
    for (const float width : {4.0f, 0.0f, -10.0f}) {
        patch->setContentSize({width, 60});
        draw(patch);
        for (int x = 0; x < 40; ++x)
            EXPECT_EQ(isLit(x, 50), x >= 20 && x < 20 + width) << x << " of " << width;
    }
}

TEST_F(PicturesTest, ProgressShowsItsPartFromItsMidpoint)
{
    using Kind = Progress::Kind;
    const struct {
        Kind kind;
        float percent;
        Point midpoint, rate;
        bool reversed;
        std::string lit; // eight spots around the centre, clockwise from just after twelve
    } cases[] = {
        {Kind::Radial, 25, {0.5f, 0.5f}, {}, false, "##......"},
        {Kind::Radial, 62.5f, {0.5f, 0.5f}, {}, false, "#####..."},
        {Kind::Radial, 37.5f, {0.5f, 0.5f}, {}, true, ".....###"},
        {Kind::Radial, 99, {0.5f, 0.5f}, {}, false, "########"},
        {Kind::Radial, -5, {0.5f, 0.5f}, {}, false, "........"},
        {Kind::Bar, 25, {0, 0}, {1, 0}, false, ".....##."},
        {Kind::Bar, 50, {1, 0}, {1, 0}, false, "####...."},
        {Kind::Bar, 25, {0, 1}, {0, 1}, false, "#......#"},
        {Kind::Bar, 50, {0.5f, 0}, {1, 0}, false, "#..##..#"},
        {Kind::Bar, 300, {0, 0}, {1, 0}, false, "########"},
    };
    // Seen from the centre, the spots lie at about 18, 72, 108, 162, 198, 252, 288 and 342 degrees
    // clockwise from twelve. A part of 62.5 percent ends at 225 degrees and so lights the first
    // five.
    constexpr int kSpots[][2] = {{10, -30}, {30, -10}, {30, 10},   {10, 30},
                                 {-10, 30}, {-30, 10}, {-30, -10}, {-10, -30}};
    for (const auto& c : cases) {
        Sprite* sprite = white(80, 80);
        auto* progress = create<Progress>(sprite, c.kind);
        // The progress must show its sprite although the sprite itself is hidden.
        sprite->setVisible(false);
        progress->setPosition(100, 50);
        progress->setPercent(c.percent);
        progress->setMidpoint(c.midpoint);
        progress->setChangeRate(c.rate);
        progress->setReversed(c.reversed);
        // White at a fifth of its strength gives 0x33. A spot covered by two pieces would be
        // brighter and fail, so overlaps are caught as well.
        progress->setOpacity(51);
        draw(progress);
        std::string lit;
        for (const auto& [x, y] : kSpots)
            lit += at(100 + x, 50 + y) == 0x333333 ? '#' : '.';
        EXPECT_EQ(lit, c.lit) << c.percent;
        // The picture is 80 wide around 100 and ends at 140, so this place lies just outside.
        EXPECT_FALSE(isLit(142, 50));
        // -5 and 300 are limited in the drawing only; the value reads back as it was set.
        EXPECT_EQ(progress->percent(), c.percent);
    }
}

TEST_F(PicturesTest, ALargeSolidPictureStillFadesAndAdds)
{
    // blueBelow is what is left of the full blue underneath: nothing below solid red, 255 - 51 =
    // 204 whether the fifth comes from the opacity or from the pixel itself, and all of it when
    // red is added.
    const struct {
        uint32_t pixel;
        int opacity;
        Blend blend;
        int blueBelow;
    } cases[] = {{0xff0000ff, 255, Blend::Normal, 0},
                 {0xff0000ff, 51, Blend::Normal, 204},
                 {0x330000ff, 255, Blend::Normal, 204},
                 {0xff0000ff, 255, Blend::Additive, 255}};
    for (const auto& [pixel, opacity, blend, blueBelow] : cases) {
        const Ref<Sprite> below = create<Sprite>(Frame::whole(plain("blue", 600, 600, 0xffff0000)));
        auto* above = create<Sprite>(Frame::whole(plain("red", 1200, 1200, pixel)));
        above->setOpacity(opacity);
        above->setBlend(blend);
        below->addChild(above);
        draw(below);
        EXPECT_NEAR(at(100, 50) & 0xff, blueBelow, 2) << opacity;
        // The faintest red is 51; the limit leaves some room for rounding.
        EXPECT_GT(at(100, 50) >> 16, 45);
    }
}

TEST_F(PicturesTest, ABatchBlendsAllThatIsInItAndNothingAfterIt)
{
    auto* ground = create<Node>();
    ground->addChild(create<ColorLayer>(Color{255, 0, 0}, 255));
    auto* batch = create<SpriteBatch>("", 1);
    ground->addChild(batch);
    batch->setBlend(Blend::Additive);
    // The null entry stands for the sprite that the first round puts into the batch, so the second
    // sprite sits one level deeper. The third comes after the batch, directly in the ground.
    Node* parents[] = {batch, nullptr, ground};
    for (int i = 0; i < 3; ++i) {
        Sprite* sprite = white(10, 10);
        (parents[i] ? parents[i] : batch->children()[0].get())->addChild(sprite);
        sprite->setColor({0, 255, 0});
        // Each parent has its own coordinates. Converting from the world puts the sprites at 20,
        // 60 and 100 wherever they hang.
        sprite->setPosition(sprite->parent()->toLocal({20.0f + 40 * i, 50}));
    }
    draw(ground);
    // Inside the batch green is added to the red ground and gives yellow; after it green simply
    // replaces the red.
    EXPECT_EQ(at(20, 50), 0xffff00);
    EXPECT_EQ(at(60, 50), 0xffff00);
    EXPECT_EQ(at(100, 50), 0x00ff00);
}

TEST_F(PicturesTest, ADrawnFontPlacesItsLettersAndSkipsThoseItLacks)
{
    plain("fonts/page.png", 16, 16, 0xffffffff);
    write("fonts/a.fnt", "common lineHeight=20 base=16\r\npage id=0 file=\"page.png\"\r\n"
                         "char id=49 x=0 y=0 width=6 height=10 xoffset=2 yoffset=4 xadvance=10\r\n");
    auto* label = create<BitmapLabel>("1?11\n1", "fonts/a.fnt");
    // The question mark is not in the font and takes no room, so the longer line has three letters
    // of 10 each. Two lines of 20 make the height.
    EXPECT_EQ(label->contentSize(), (Size{30, 40}));
    label->setAlign(AlignX::Right);
    label->setAnchor(0, 1);
    label->setPosition(0, kHeight);
    draw(label);
    // A letter is 6 x 10 and starts 2 right and 4 down from its place. The second one covers
    // columns 12 to 17 and rows 4 to 13; aligned to the right, the lower line starts at 20, so its
    // letter begins at (22, 24).
    for (const auto& [x, y] : {std::pair(2, 4), {17, 13}, {22, 4}, {22, 24}})
        EXPECT_TRUE(isLit(x, y)) << x << "," << y;
    for (const auto& [x, y] : {std::pair(1, 4), {2, 3}, {18, 13}, {17, 14}, {12, 24}})
        EXPECT_FALSE(isLit(x, y)) << x << "," << y;
}

TEST_F(PicturesTest, ParticlesWaitForTheStageLiveTheirTimeAndGo)
{
    const Ref<Particles> system = particles({{"maxParticles", 20}, {"particleLifespan", 1}, {"duration", 9}});
    // The value set here replaces the 9 seconds from the file.
    system->settings().duration = 0.5f;
    system->setRemovedWhenFinished(true);
    // Two seconds of frames pass before the system is on the stage, and they must not use up its
    // half second.
    wait(2);
    EXPECT_EQ(system->count(), 0);
    director().run(Scene::holding(system));
    wait(0.7f);
    // Twenty particles with a life of one second make 20 births a second, so half a second gives
    // 10. After 0.7 seconds the oldest is still alive.
    EXPECT_NEAR(system->count(), 10, 1);
    EXPECT_FALSE(system->isActive());

    system->reset();
    EXPECT_EQ(system->count(), 0);
    wait(0.25f);
    // A quarter of a second has given 5 particles. Stopping ends the births only: half a second
    // later all 5 still fly and hold the system in its parent. Another 0.6 seconds outlast the
    // youngest, and the system removes itself.
    system->stop();
    wait(0.5f);
    EXPECT_NEAR(system->count(), 5, 1);
    EXPECT_TRUE(system->parent());
    wait(0.6f);
    EXPECT_FALSE(system->parent());
}

TEST_F(PicturesTest, ParticlesFlyByTheirModeAndStayBehindByTheirPositionType)
{
    // One particle is born at (50, 50) and flies for a second; meanwhile its node moves 40 right, and the parent 20.
    const struct {
        std::map<std::string, float> numbers;
        int x, y;
    } cases[] = {
        {{{"positionType", 0}}, 50, 50},
        {{{"positionType", 1}}, 70, 50},
        {{{"positionType", 2}}, 110, 50},
        {{{"speed", 30}, {"angle", 180}, {"gravityy", 60}}, 20, 80},
        {{{"emitterType", 1}, {"maxRadius", 30}, {"minRadius", -1}, {"rotatePerSecond", -90}}, 50, 20},
        {{{"speed", 30}, {"angle", 90}}, 50, 80},
    };
    for (auto [numbers, x, y] : cases) {
        // The case is copied by the loop because the common numbers are added to it. insert leaves
        // keys that are already there alone.
        numbers.insert(
            {{"maxParticles", 1}, {"emissionRate", 1000}, {"particleLifespan", 5}, {"startParticleSize", 6}});
        Particles* system = particles(numbers);
        system->setPosition(50, 50);
        Scene* scene = Scene::holding(system);
        director().replace(scene);
        // The high rate brings the one particle into being in this first frame, before anything
        // moves. Its life of 5 seconds keeps its place taken, so no second one appears at the new
        // position.
        wait(0.01f);
        system->setPosition(90, 50);
        scene->setPosition(20, 0);
        wait(1);
        draw(scene);
        // With position type 0 the particle stays at 50, with 1 it follows the parent to 70, with
        // 2 also the node to 110. Speed 30 to the left with gravity 60 ends after a second at 50 -
        // 30 = 20 and 50 + 60 / 2 = 80. A quarter turn at radius 30 ends at (50, 20).
        EXPECT_TRUE(isLit(x, kHeight - y)) << x << "," << y;
    }
}

TEST_F(PicturesTest, ASheetThatNobodyShowsIsForgotten)
{
    for (const std::string name : {"shown", "unused"}) {
        plain(name, 8, 8, 0xffffffff);
        write(name + ".plist", "<plist><dict><key>frames</key><dict><key>" + name +
                                   "</key><dict><key>width</key><integer>4</integer></dict></dict></dict></plist>");
        ASSERT_TRUE(frames().load(name + ".plist", name));
    }
    // This sprite is what keeps the first sheet in use; nothing shows the second.
    const Ref<Sprite> sprite = Sprite::ofFrame("shown");
    const Weak<Texture> unused = frames().find("unused").texture.get();
    // A frame refers to its texture, so the frames go first; otherwise the texture would still
    // count as used. The drain then ends what the pool still holds.
    frames().dropUnused();
    textures().dropUnused();
    ObjectPool::drain();
    EXPECT_TRUE(frames().find("shown"));
    EXPECT_FALSE(frames().find("unused"));
    EXPECT_FALSE(unused);
}

TEST_F(PicturesTest, ABrokenOrMissingFileGivesALogLineAndAnEmptyNode)
{
    const std::pair<std::string, std::function<Node*(const std::string&)>> kinds[] = {
        {".png", [](const std::string& file) { return create<Sprite>(file); }},
        {"-patch.png", [](const std::string& file) { return create<NinePatch>(file); }},
        {".fnt", [](const std::string& file) { return create<BitmapLabel>("12", file); }},
        {".plist", [](const std::string& file) { return create<Particles>(file); }},
        {"-sheet.plist", [](const std::string& file) { return frames().load(file, "none.png"), Sprite::ofFrame("a"); }},
    };
    // The missing value stands for a file that does not exist. The cut PNG is given its length
    // because its text contains zero bytes, at which a plain literal would end.
    const std::optional<std::string> contents[] = {
        std::nullopt,
        "",
        std::string("\x89PNG\r\n\x1a\n\0\0\0\rIHDR\0\0\0\x20\0\0\0\x20\x08", 25),
        "<plist><array><real>1</real></array></plist>",
        "common lineHeight=99999999999999\npage file=\"\nchar id=",
    };
    int number = 0;
    for (const auto& [ending, make] : kinds)
        for (const auto& content : contents) {
            // Each combination gets a name of its own, so nothing loaded for an earlier one can
            // answer for it.
            const std::string file = std::to_string(++number) + ending;
            SCOPED_TRACE(file);
            if (content)
                write(file, *content);
            log.clear();
            Node* node = make(file);
            // The complaint has to be there as soon as the node is made, before it is drawn. The
            // node itself must exist and survive some frames on the stage.
            EXPECT_FALSE(log.empty());
            director().replace(Scene::holding(node));
            wait(0.1f);
            draw(node);
            EXPECT_EQ(renderer().quads(), 0);
        }
}

TEST_F(PicturesTest, AFileHasItsSizeAtOnceAndItsPixelsWhenItIsDrawn)
{
    draw(white(100, 40));
    write("whole.png", "");
    ASSERT_TRUE(renderer().save(files().resolve("whole.png")));
    std::string broken = *files().read("whole.png");
    // The first 40 bytes hold the signature and the header with the size, the last 12 the closing
    // part. Only what lies between is spoilt, so the size can be read but the pixels cannot.
    std::fill(broken.begin() + 40, broken.end() - 12, '#');
    write("broken.png", broken);
    for (const auto& [file, isWhole] : {std::pair("whole.png", true), std::pair("broken.png", false)}) {
        const Ref<Sprite> sprite = create<Sprite>(file);
        EXPECT_EQ(sprite->contentSize(), (Size{kWidth, kHeight}));
        // The damage is not noticed yet, since only the size has been read.
        EXPECT_TRUE(log.empty());
        sprite->setAnchor(0, 0);
        // The second drawing shows that a failed file is logged once and not again in each frame.
        for (int frame = 0; frame < 2; ++frame)
            draw(sprite);
        EXPECT_EQ(isLit(20, kHeight - 10), isWhole);
        EXPECT_EQ(log.size(), isWhole ? 0u : 1u);
    }
}

TEST_F(PicturesTest, APictureLargerThanAnyScreenIsNeverUnfolded)
{
    const std::vector<uint32_t> pixels(2100 * 2100);
    // The surface borrows the pixels and does not own them, so they are declared first and outlive
    // it.
    const std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)> strip(
        SDL_CreateRGBSurfaceWithFormatFrom(const_cast<uint32_t*>(pixels.data()), 5000, 1, 32, 20000,
                                           SDL_PIXELFORMAT_RGBA32),
        SDL_FreeSurface);
    // Runs a writer on a buffer of 1 MB and cuts it to what was written. The position has to be
    // asked for before the target is closed.
    const auto bytesOf = [&](auto save) {
        std::string bytes(1 << 20, '\0');
        SDL_RWops* target = SDL_RWFromMem(bytes.data(), static_cast<int>(bytes.size()));
        save(target);
        bytes.resize(static_cast<size_t>(SDL_RWtell(target)));
        SDL_RWclose(target);
        return bytes;
    };
    // 4000 x 1 is accepted and 5000 x 1 is too wide. 2100 x 2100 has shorter sides but 4.41
    // million pixels, and is refused for its area.
    for (const auto& [width, height] : {std::pair(4000, 1), {5000, 1}, {2100, 2100}}) {
        // One surface serves all three sizes: the buffer is large enough for the largest, and the
        // pitch follows the width at four bytes a pixel.
        strip->w = width;
        strip->h = height;
        strip->pitch = 4 * width;
        const auto asPng = [&](SDL_RWops* target) { IMG_SavePNG_RW(strip.get(), target, 0); };
        const auto asJpeg = [&](SDL_RWops* target) { IMG_SaveJPG_RW(strip.get(), target, 0, 90); };
        EXPECT_EQ(textures().fromBytes("png", bytesOf(asPng)) != nullptr, width == 4000);
        EXPECT_EQ(textures().fromBytes("jpeg", bytesOf(asJpeg)) != nullptr, width == 4000);
    }
}

TEST_F(PicturesTest, ABrokenFontIsLoggedAndAnotherHelpsOut)
{
    write("fonts/regular.ttf", "no font");
    // Makes the label look for its font again, so that it meets the broken file just written.
    fonts().clear();
    draw(create<Label>("A"));
    // One quad for one letter shows that another font has supplied it, and the broken file leaves
    // a single log line.
    EXPECT_EQ(renderer().quads(), 1);
    EXPECT_EQ(log.size(), 1u);
}
} // namespace
