/*
 * Plays small battles of one fleet a side, both at position 12, and looks at what appears on the
 * field at given war times: numbers, shots, effects, shields, states and the camera. Messages are
 * built from one template and grouped into turns, play() turns these into a record and starts it,
 * and watch() or runTo() step the battle frame by frame. Turns count from 0, so the second turn
 * passed to play() begins at roundStart(1). Effects are found as children of the shared batch
 * nodes, and numbers as labels in the war's container.
 */
#include "engine/drawing/BitmapLabel.h"
#include "engine/services/Files.h"
#include "practice/battle/Battle.h"
#include "tests/battle/Replay.h"
#include "warprocess/actors/VeskBufShield.h"
#include "warprocess/actors/VeskWarEntityAssetManager.h"
#include "warprocess/actors/VeskWarEntityCamera.h"
#include "warprocess/timeline/VeskWarCustomData.h"
#include "warprocess/timeline/WarSkillNames.h"

namespace
{
constexpr int kLight = 200, kCraft = 201, kHits = 202, kGround = 902; // effect sets

/// A message of the own fleet to the enemy's, changed by `fields`.
Json::Value message(const std::string& fields = "")
{
    // A normal hit for 250 damage with weapon 2101. A key given in `fields` replaces the one here,
    // so "damage": 0 changes the damage and leaves the rest alone.
    Json::Value made = json(R"({"type": 1, "attack_side": 1, "attack_id": 12, "defence_id": 12, "damage": 250,
                                "weapon_id": 2101, "weapon_type": 1})");
    const Json::Value changes = json("{" + fields + "}");
    for (const std::string& name : changes.getMemberNames())
        made[name] = changes[name];
    return made;
}

// The weapon's type is the hundreds digit of its id: 2303 / 100 is 23, and 23 % 10 is 3. Both
// values are set last, so `fields` cannot change them.
Json::Value fire(int weapon, const std::string& fields = "")
{
    Json::Value made = message(fields);
    made["weapon_id"] = weapon;
    made["weapon_type"] = weapon / 100 % 10;
    return made;
}

Json::Value enemysBuff(int skill)
{
    return message(R"("attack_side": 2, "skill": )" + std::to_string(skill));
}

/// One fleet a side on the replay screen.
class WarActors : public ReplayFixture
{
protected:
    using Turn = std::vector<Json::Value>;

    /// Some empty turns follow, so that the battle outlasts what is looked at.
    void play(std::vector<Turn> turns)
    {
        const Json::Value fleets = json(R"([{"id": 0, "pos": 12, "type": 1101, "number": 10, "rate": 3}])");
        record = json(R"({"init": {"target_info": {"t_race": 2}}})");
        record["init"]["my_info"]["m_fleet"] = record["init"]["target_info"]["t_fleet"] = fleets;
        turns.resize(turns.size() + 4);
        for (const Turn& messages : turns) {
            Json::Value& turn = record["process"].append(Json::Value());
            turn["m_fleet"] = turn["t_fleet"] = fleets;
            for (const Json::Value& each : messages)
                turn["msg"].append(each);
        }
        if (screen()) {
            director().pop();
            frame();
        }
        replay(kWarOfRaces);
    }
    /// Calls `look` after each frame up to a war time, or up to shortly before the end.
    void watch(const std::function<void()>& look, float until = 1000)
    {
        while (war().getWarTime() < std::min(until, war().getWarDuration() - 0.3f)) {
            frame();
            look();
        }
    }
    void runTo(float time)
    {
        watch([] {}, time);
    }

    // Needs a running battle, as it dereferences the fleet without a check.
    static VeskWarEntityFleet& fleet(int side) { return *war().getFleet({side, 12}); }
    static float roundStart(int round) { return war().rounds().getWartimeByRound(round); }
    // This is the batch node's own list and changes with each frame. To look at a piece after it
    // has left the field, keep a Ref to it; its parent() is then null.
    static const std::vector<Ref<Node>>& pieces(int set)
    {
        return VeskWarEntityAssetManager::getInstance()->getSpriteBatchNode(set)->children();
    }
    // Recognises a picture by its rectangle. The cast is unchecked, so the children of the set
    // must be sprites.
    static bool shows(int set, const std::string& frameName)
    {
        return std::any_of(pieces(set).begin(), pieces(set).end(), [&](const Ref<Node>& piece) {
            return static_cast<Sprite&>(*piece).frame().rect == frames().find(frameName).rect;
        });
    }
    // The first visible number, or null when there is none. Labels that are hidden but still in
    // the container are passed over.
    static BitmapLabel* number()
    {
        for (Node* child : war().getNodeWarContainer()->children()) {
            if (auto* label = dynamic_cast<BitmapLabel*>(child); label && label->isVisible())
                return label;
        }
        return nullptr;
    }
};

TEST_F(WarActors, EachMessageShowsItsResult)
{
    // Among the cases are damage beyond 32 bits, a target and weapon that do not exist, a skill
    // that restores ships and so shows a plus, and two messages in one turn that must show one
    // after the other.
    const std::pair<Turn, std::string> cases[] = {
        {{message()}, "-250 "},
        {{message(R"("damage": 0)")}, "0 "},
        {{message(R"("damage": 5000000000)")}, "-5000000000 "},
        {{message(R"("type": 2)")}, "MISS "},
        {{message(R"("defence_id": 99, "weapon_id": 7, "weapon_type": 7)")}, "-250 "},
        {{message(R"("skill": 72, "destroy": 1)")}, "+250 "},
        {{message(R"("skill": 44)"), message(R"("skill": 44, "type": 2)")}, "-250 MISS "},
    };
    for (const auto& [turn, expected] : cases) {
        play({{}, turn});
        std::string seen;
        const BitmapLabel* last = nullptr;
        watch([&] {
            // Labels are compared by address, so one that stays up for many frames is added once.
            // While no number is visible, `last` keeps its value.
            if (number() && number() != std::exchange(last, number()))
                seen += last->text() + " ";
        });
        EXPECT_EQ(seen, expected);
    }
}

TEST_F(WarActors, ASkillForTheWholeFieldNeitherHitsNorMisses)
{
    for (const int skill : {kWhiteSilence, kOpenSky, kCrossfire}) {
        play({{message(R"("damage": 0, "skill": )" + std::to_string(skill))}});
        std::string seen;
        // Keeps the last text seen, so a number that appears for a single frame is still caught at
        // the end.
        watch([&] { seen = number() ? number()->text() : seen; });
        EXPECT_EQ(seen, "") << skill;
    }
}

TEST_F(WarActors, ANumberPopsAtTheHitAndIsGoneASecondLater)
{
    play({{}, {message()}});
    const VeskWarEntityShotEffectData& beam = VeskWarCustomData::getInstance()->effectOf(2101);
    const int shotsBefore = fleet(1).getCountFleetViewAt(0) - 1;
    // The number belongs to the last shot. With three ships in view, two delays pass before it is
    // fired, and it lands after 0.8 of its flight. The 0.2 is the time from the start of the round
    // to the first shot.
    const float hit = roundStart(1) + 0.2f + shotsBefore * beam.delay + 0.8f * beam.duration;
    // Takes out the part of the scale that makes up for the camera's zoom. At a zoom of 0.5 a
    // label at rest has scale 2, and 2 - 2 + 1 gives 1.
    auto ownScale = [] { return number()->scale() - 1 / war().getActiveCamera()->getZoomScale() + 1; };
    runTo(hit - 0.03f);
    EXPECT_FALSE(number());
    runTo(hit + 0.001f);
    ASSERT_TRUE(number());
    EXPECT_GT(ownScale(), 1.7f);
    EXPECT_LT((number()->position() - fleet(2).getBodyPosition()).length(), 45);
    runTo(hit + 0.75f);
    EXPECT_NEAR(number()->opacity(), 123, 6);
    EXPECT_NEAR(ownScale(), 1, 0.05f);
    runTo(hit + 1.01f);
    EXPECT_FALSE(number());
}

TEST_F(WarActors, ASkillsNameKeepsItsSizeAndStaysInTheWindowInTheFarView)
{
    play({{}, {enemysBuff(62)}});
    runTo(0.9f);
    float zoom = 1;
    watch([&] {
        const VeskWarEntityCamera& camera = *war().getActiveCamera();
        // Frames in which the camera is still zooming are skipped, and `zoom` keeps the last value
        // for the next comparison.
        if (std::abs(camera.getZoomScale() - std::exchange(zoom, camera.getZoomScale())) > 0.001f)
            return;
        for (const int side : {1, 2}) {
            const Node& box = *fleet(side).getNodeShipStatus1();
            const float left = box.toWorld({}).x, right = box.toWorld({box.contentSize().width, 0}).x;
            EXPECT_NEAR(right - left, box.contentSize().width, 2);
            EXPECT_TRUE(left > 0 && right < windowSize().width) << left << " " << right;
            const Node& neighbour = *fleet(3 - side).getNodeShipStatus1();
            // When one side's box is visible and the other's is not, the visible one must lie in
            // front, or the other fleet could cover it.
            if (box.isVisible() && !neighbour.isVisible()) {
                EXPECT_GT(box.parent()->z(), neighbour.parent()->z());
            }
        }
    });
    // Makes sure the far view was really reached; at normal zoom the checks above would prove
    // little.
    EXPECT_LT(zoom, 0.7f);
}

TEST_F(WarActors, EachWeaponFliesItsOwnPath)
{
    const struct {
        int weapon, set;
        float leastSwing, mostSwing;
        int endsAtSide;
    } cases[] = {{2101, kLight, 0, 0.5f, 2}, {2202, kCraft, 10, 60, 2}, {2303, kCraft, 100, 140, 1}};
    // The first weapon flies straight, the second in a slight curve, and the third swings wide and
    // comes back to the fleet that sent it.
    for (const auto& weapon : cases) {
        SCOPED_TRACE(weapon.weapon);
        play({{}, {fire(weapon.weapon)}});
        std::vector<Point> path;
        Ref<Node> shot;
        watch([&] {
            if (!shot && !pieces(weapon.set).empty())
                shot = pieces(weapon.set).back();
            if (shot && shot->parent())
                path.push_back(shot->position());
            else if (shot && path.size() > 1 && path.back() != Point{}) {
                // Runs once, in the first frame after the shot has left the field: the empty point
                // added below ends the recording and keeps this branch from being entered again.
                EXPECT_LT((path.back() - fleet(weapon.endsAtSide).getBodyPosition()).length(), 260);
                path.push_back({});
            }
        });
        ASSERT_GT(path.size(), 20u);
        path.pop_back();
        const Point from = path.front();
        // The turning point is the one farthest to the right, not the last, because the third
        // weapon ends where it began.
        const Point to = *std::max_element(path.begin(), path.end(), [](Point a, Point b) { return a.x < b.x; });
        EXPECT_GT(to.x - from.x, 1200);
        float swing = 0;
        for (Point at : path)
            swing = std::max(swing, std::abs(at.y - from.y - (to.y - from.y) * (at.x - from.x) / (to.x - from.x)));
        EXPECT_GE(swing, weapon.leastSwing);
        EXPECT_LE(swing, weapon.mostSwing);
    }
}

TEST_F(WarActors, ACannonsTracerReachesFromFleetToFleet)
{
    play({{}, {fire(2401)}});
    runTo(roundStart(1) + 0.4f);
    ASSERT_TRUE(shows(kLight, "wtracer-blue_1.png"));
    const Node& tracer = *pieces(kLight).back();
    // Turns a point along the tracer's middle line into its parent's space, where the fleets'
    // positions are given. Its start must lie near the shooter and its far end near the target.
    auto end = [&](float x) { return tracer.transform()({x, tracer.contentSize().height / 2}); };
    EXPECT_LT((end(0) - fleet(1).getShotPosition()).length(), 120);
    EXPECT_LT((end(512) - fleet(2).getBodyPosition()).length(), 60);
}

TEST_F(WarActors, APieceTurnsItsPicturesFadesAndGrowsFromItsStartOn)
{
    play({{}, {}, {message(R"("skill": 71)")}});
    runTo(roundStart(2) + 0.22f);
    ASSERT_EQ(pieces(kGround).size(), 1u);
    // Held by a Ref so that it can still be asked for its parent after it has been taken off the
    // field.
    const Ref<Node> wheel = pieces(kGround)[0];
    const float width = wheel->scaleX();
    EXPECT_TRUE(shows(kGround, "wsigil-violet_1.png"));
    EXPECT_EQ(wheel->opacity(), 255);
    runTo(roundStart(2) + 1.53f);
    EXPECT_TRUE(shows(kGround, "wsigil-violet_3.png"));
    EXPECT_LT(wheel->opacity(), 150);
    EXPECT_GT(wheel->scaleX(), 1.2f * width);
    // The wheel lies flat on the ground, so growing must keep the ratio of height to width.
    EXPECT_NEAR(wheel->scaleY() / wheel->scaleX(), 0.62f, 0.001f);
    runTo(roundStart(2) + 1.85f);
    EXPECT_FALSE(wheel->parent());
}

TEST_F(WarActors, OnlyTheWeaponsOwnDefenceFendsItOff)
{
    // Buff, weapon, and whether the shot is fended off. The last case pairs a buff that works
    // against 2101 with a different weapon.
    const std::tuple<int, int, bool> cases[] = {
        {61, 2101, true}, {62, 2201, true}, {63, 2301, true}, {64, 2401, true}, {61, 2401, false}};
    for (auto [buff, weapon, fended] : cases) {
        play({{enemysBuff(buff)}, {fire(weapon)}});
        bool guarded = false, exploded = false;
        watch([&] {
            const bool guard = shows(kHits, "wguard_1.png");
            guarded = guarded || guard;
            // The guard is looked for first, so pieces that come with it or after it are not taken
            // for an explosion.
            exploded = exploded || (!guarded && !pieces(kHits).empty());
        });
        EXPECT_EQ(guarded, fended) << weapon;
        EXPECT_EQ(exploded, !fended) << weapon;
    }
}

TEST_F(WarActors, AShieldTakesOneHitForEachMessageThatLands)
{
    // The shield goes up in round 0, a miss follows in round 3, and hits in rounds 4 and 6. It
    // must still hold at the start of round 6, which shows that the miss cost nothing, and be gone
    // by round 8 after the second hit.
    play({{enemysBuff(165)}, {}, {}, {message(R"("type": 2)")}, {message()}, {}, {message()}});
    runTo(roundStart(6));
    EXPECT_TRUE(fleet(2).getShield()->holdsDamage());
    runTo(roundStart(8));
    EXPECT_FALSE(fleet(2).getShield()->holdsDamage());
}

TEST_F(WarActors, HyperWeaponsAndStormsLeaveTheirState)
{
    const struct {
        Json::Value shot;
        int side, code, state;
    } cases[] = {
        {fire(2391), 1, 2391, 1},
        {fire(2291, R"("turn": 9, "type": 2)"), 2, 2291, 1},
        {fire(2491), 2, 2491, 0},
        {message(R"("skill": 21, "turn": 9)"), 2, 21, 1},
        {message(R"("skill": 21, "turn": 9, "type": 2)"), 2, 21, 0},
    };
    for (const auto& each : cases) {
        play({{}, {each.shot}});
        runTo(roundStart(4));
        EXPECT_EQ(fleet(each.side).getHyper(each.code), each.state) << each.shot;
        EXPECT_EQ(fleet(otherSide(each.side)).getHyper(each.code), 0) << each.shot;
    }
}

TEST_F(WarActors, ASkillIsNamedAndGivesTheCameraBack)
{
    play({{}, {message(R"("skill": 71)")}});
    runTo(roundStart(1) + 1.0f);
    EXPECT_TRUE(says("HERO SKILL"));
    EXPECT_TRUE(says("Chain Breaker"));
    EXPECT_TRUE(war().getActiveCamera()->hasFollowTarget());
    runTo(roundStart(2) + 0.1f);
    EXPECT_FALSE(says("HERO SKILL"));
    EXPECT_FALSE(war().getActiveCamera()->hasFollowTarget());

    play({{}, {message(R"("skill": 71)")}});
    runTo(roundStart(1) + 1.0f);
    // One large step jumps over the rest of the effect, so no frame falls inside its end. The
    // camera must be let go all the same.
    war().update(roundStart(2) - war().getWarTime() + 0.1f);
    EXPECT_FALSE(war().getActiveCamera()->hasFollowTarget()) << "after one step over all of its effect";
}

TEST_F(WarActors, AStateThatOutlastsTheBattleShowsUntilTheLastRound)
{
    // Two messages of the same skill in one turn must leave one piece on the ground, not two. With
    // the four added turns, round 5 is the last.
    play({{}, {message(R"("skill": 73)"), message(R"("skill": 73, "damage": 30)")}});
    runTo(roundStart(5) - 0.1f);
    ASSERT_EQ(pieces(kGround).size(), 1u);
    EXPECT_LT((pieces(kGround)[0]->position() - fleet(2).getBodyPosition()).length(), 20);
    runTo(roundStart(5) + 0.1f);
    EXPECT_TRUE(pieces(kGround).empty());
}

TEST_F(WarActors, SkillsChangeTheReloadOnce)
{
    play({{message(R"("skill": 3162, "data1": 11, "damage": 1)"), message(R"("data1": 12, "data2": 1, "damage": 2)")},
          {message(R"("skill": 125, "attack_side": 2, "defence_id": 0, "destroy": 1)")}});
    // Looks one empty round after the last message, so a change that was applied again each round
    // would show here as a larger number.
    runTo(roundStart(3));
    EXPECT_EQ(fleet(1).getWeaponTimes(), -2);
    EXPECT_EQ(fleet(2).getWeaponTimes(), -1);
}

TEST_F(WarActors, TheLongBattleLeavesNothingOnTheFieldAtAnySpeed)
{
    record = longBattle();
    replay(kWarOfRaces);
    // Each frame now covers more war time, so effects are often stepped over rather than played
    // through, and must still be cleared away.
    war().setWarSpeed(10);
    runTo(1000);
    for (int set : {kLight, kCraft, kGround})
        EXPECT_TRUE(pieces(set).empty()) << set;
    EXPECT_FALSE(number());
    EXPECT_FALSE(war().getActiveCamera()->hasFollowTarget());
}

TEST_F(WarActors, EveryWeaponAndSkillHasALookWhosePicturesExist)
{
    // A file that cannot be read gives an empty document rather than an error. The check for a
    // first child below catches that for the tables, and the search for each id catches it for the
    // looks.
    auto read = [](const std::string& file) {
        pugi::xml_document document;
        const std::string folder = file.starts_with("vqeff_") ? "data/" : "data/ENG/";
        document.load_string(files().read(folder + file).value_or("").c_str());
        return document;
    };
    const pugi::xml_document weapons = read("vqeff_battle.xml"), skills = read("vqeff_skill.xml");
    // Each id in the game's table must have an entry in the effects file. The table keeps the id
    // as a child element, the effects file as an attribute.
    auto expectLooks = [&](const char* table, const char* id, const pugi::xml_document& looks) {
        const pugi::xml_document records = read(table);
        ASSERT_TRUE(records.document_element().first_child()) << table;
        for (const pugi::xml_node& record : records.document_element())
            EXPECT_TRUE(looks.document_element().find_child_by_attribute("id", record.child_value(id)))
                << record.child_value(id);
    };
    expectLooks("vqdata_weapon.xml", "ID", weapons);
    expectLooks("vqdata_skill.xml", "id", skills);

    for (const pugi::xml_document* looks : {&weapons, &skills}) {
        for (const pugi::xpath_node& found : looks->select_nodes("//eff/*")) {
            const pugi::xml_node piece = found.node();
            const std::string key = piece.attribute("key").value();
            // A piece without a batch is a particle effect with a file of its own; the others are
            // pictures from a set.
            if (!piece.attribute("batch")) {
                EXPECT_TRUE(files().exists("particle/p" + key + ".plist")) << key;
                continue;
            }
            // Called so that the set's pictures are loaded before they are looked up. A name is
            // made of key and frame: "guard" and 1 give "wguard_1.png".
            VeskWarEntityAssetManager::getInstance()->getSpriteBatchNode(piece.attribute("batch").as_int());
            EXPECT_TRUE(frames().find("w" + key + "_" + piece.attribute("frame").value() + ".png")) << key;
        }
    }
}
} // namespace
