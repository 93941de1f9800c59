/*
 * Simulates particles independently of each other, by values drawn at random when each is born.
 * load turns a file into Settings, which update reads in every frame: it moves the living, erases
 * the dead and then emits new ones. emit turns start and end values into changes per second, and
 * move applies them. Positions are kept relative to the birthplace; draw adds the way from the
 * node to that place, which homeTransform defines for each position type.
 */
#include "engine/drawing/Particles.h"

#include "engine/drawing/Renderer.h"
#include "engine/services/Files.h"
#include "engine/services/Log.h"
#include "engine/services/PropertyList.h"

#include <limits>
#include <numbers>
#include <random>

namespace
{
using Rgba = Particles::Rgba;

constexpr float kRadians = std::numbers::pi_v<float> / 180;
constexpr float kMostParticles = 10000;
constexpr float kBlendFactorOne = 1;
/// An end size or end radius that stands for "as at the start".
constexpr float kUnchanged = -1;

/// -1..1. A sequence of its own, so that a picture more or less changes none of the game's dice.
float scatter()
{
    static std::minstd_rand generator;
    return std::uniform_real_distribution<float>(-1, 1)(generator);
}

float pick(Particles::Range range)
{
    return range.value + range.variance * scatter();
}

Rgba pick(Rgba color, Rgba variance)
{
    // Clamped, as 0.9 with a spread of 0.3 could otherwise reach 1.2.
    auto part = [](float value, float spread) { return std::clamp(pick({value, spread}), 0.0f, 1.0f); };
    return {part(color.r, variance.r), part(color.g, variance.g), part(color.b, variance.b), part(color.a, variance.a)};
}

Particles::Settings settingsOf(const Json::Value& list)
{
    auto number = [&](const std::string& key, float fallback = 0) { return listNumber(list, key.c_str(), fallback); };
    // Expects the variance under the same key with "Variance" behind it. The two accelerations in
    // the list shorten that key and are therefore read one by one.
    auto range = [&](const std::string& key, float fallback = 0) {
        return Particles::Range{number(key, fallback), number(key + "Variance")};
    };
    auto point = [&](const std::string& key) { return Point{number(key + "x"), number(key + "y")}; };
    auto color = [&](const std::string& key, float fallback) {
        return Rgba{number(key + "Red", fallback), number(key + "Green", fallback), number(key + "Blue", fallback),
                    number(key + "Alpha", fallback)};
    };
    Particles::Settings s;
    s.mode = number("emitterType") == 1 ? Particles::Mode::Radius : Particles::Mode::Gravity;
    // Clamped before the cast, so that any number in the file becomes one of the three types.
    s.positionType = static_cast<Particles::PositionType>(std::clamp(number("positionType"), 0.0f, 2.0f));
    s.maximum = static_cast<int>(std::clamp(number("maxParticles", 100), 0.0f, kMostParticles));
    s.emissionRate = number("emissionRate");
    s.duration = number("duration", -1);
    s.life = range("particleLifespan", 1);
    s.angle = range("angle");
    s.startSize = range("startParticleSize", 32);
    s.endSize = range("finishParticleSize", kUnchanged);
    s.startSpin = range("rotationStart");
    s.endSpin = range("rotationEnd");
    s.sourcePosition = point("sourcePosition");
    s.positionVariance = point("sourcePositionVariance");
    s.gravity = point("gravity");
    s.speed = range("speed");
    s.radialAcceleration = {number("radialAcceleration"), number("radialAccelVariance")};
    s.tangentialAcceleration = {number("tangentialAcceleration"), number("tangentialAccelVariance")};
    // The larger radius is the start: in radius mode particles usually travel inwards.
    s.startRadius = range("maxRadius");
    s.endRadius = range("minRadius");
    s.rotatePerSecond = range("rotatePerSecond");
    s.startColor = color("startColor", 1);
    s.startColorVariance = color("startColorVariance", 0);
    s.endColor = color("finishColor", 1);
    s.endColorVariance = color("finishColorVariance", 0);
    // Only the destination factor decides; the source factor is not read.
    s.blend = number("blendFuncDestination") == kBlendFactorOne ? Blend::Additive : Blend::Normal;
    return s;
}

/// A file's picture lies beside it, or under its own name.
Texture* pictureOf(const std::string& file, const Json::Value& name)
{
    if (!name.isString() || name.asString().empty())
        return nullptr;
    // For "fx/fire.plist" and "spark.png" this is "fx/spark.png". Without a slash rfind gives
    // npos, which plus 1 is 0, so the folder is empty.
    const std::string beside = file.substr(0, file.rfind('/') + 1) + name.asString();
    return textures().load(files().exists(beside) ? beside : name.asString());
}
} // namespace

Particles::Particles()
{
    setCanFade(true);
}

Particles::Particles(const std::string& file) : Particles()
{
    load(file);
}

bool Particles::load(const std::string& file)
{
    const Json::Value list = readPropertyList(file);
    if (!list.isObject()) {
        if (!list.isNull())
            logLine("%s holds no particle system", file.c_str());
        // No room means no particle, whatever the rate, and with a duration of 0 the first update
        // ends the activity.
        mSettings.maximum = 0;
        mSettings.duration = 0; // whoever waits for its end gets it
        return false;
    }
    mSettings = settingsOf(list);
    mTexture = pictureOf(file, list["textureFileName"]);
    return true;
}

void Particles::stop()
{
    mActive = false;
}

void Particles::reset()
{
    mParticles.clear();
    mElapsed = mDue = 0;
    mActive = true;
}

void Particles::reserve()
{
    mParticles.reserve(static_cast<size_t>(std::max(mSettings.maximum, 0)));
}

void Particles::onEnter()
{
    Node::onEnter();
    scheduleUpdate(std::numeric_limits<int>::max()); // after whatever moves it
}

Transform Particles::homeTransform() const
{
    // Only the first two types leave particles behind when the node moves. For grouped ones the
    // identity keeps the origin at zero.
    switch (mSettings.positionType) {
    case PositionType::Free:
        return worldTransform();
    case PositionType::Relative:
        return transform();
    case PositionType::Grouped:
        break;
    }
    return {};
}

void Particles::emit()
{
    const Settings& s = mSettings;
    Particle p{};
    p.life = pick(s.life);
    // Has to come before change, which divides by the life. The particle is dropped but still
    // counts as emitted.
    if (p.life <= 0)
        return;
    // From 32 to 8 in a life of 2 seconds is -12 per second.
    auto change = [&](float from, float to) { return (to - from) / p.life; };
    p.source = s.sourcePosition + Point{s.positionVariance.x * scatter(), s.positionVariance.y * scatter()};
    // The node's own zero point, seen from the home space at this moment; draw compares it with
    // where the node stands later.
    p.origin = homeTransform()({});
    p.color = pick(s.startColor, s.startColorVariance);
    const Rgba end = pick(s.endColor, s.endColorVariance);
    p.colorChange = {change(p.color.r, end.r), change(p.color.g, end.g), change(p.color.b, end.b),
                     change(p.color.a, end.a)};
    p.size = std::max(pick(s.startSize), 0.0f);
    // Only the value is compared, so a variance given along with -1 has no effect.
    p.sizeChange = s.endSize.value == kUnchanged ? 0 : change(p.size, std::max(pick(s.endSize), 0.0f));
    p.spin = pick(s.startSpin);
    p.spinChange = change(p.spin, pick(s.endSpin));
    p.angle = pick(s.angle) * kRadians;
    p.velocity = Point{std::cos(p.angle), std::sin(p.angle)} * pick(s.speed);
    p.radial = pick(s.radialAcceleration);
    p.tangential = pick(s.tangentialAcceleration);
    p.radius = pick(s.startRadius);
    p.radiusChange = s.endRadius.value == kUnchanged ? 0 : change(p.radius, pick(s.endRadius));
    p.turn = pick(s.rotatePerSecond) * kRadians;
    // A step of no time ages nothing but places the particle on its circle in radius mode, where
    // the position comes from angle and radius.
    move(p, 0);
    mParticles.push_back(p);
}

void Particles::move(Particle& p, float dt) const
{
    p.life -= dt;
    if (mSettings.mode == Mode::Gravity) {
        const float distance = p.position.length();
        // Right at the source there is no direction, and dividing by the distance would fail; both
        // accelerations are then 0 and only gravity acts.
        const Point outwards = distance > 0 ? p.position * (1 / distance) : Point{};
        const Point around{-outwards.y, outwards.x};
        // The position below uses the velocity already changed here, so swapping the two lines
        // would alter the paths.
        p.velocity = p.velocity + (mSettings.gravity + outwards * p.radial + around * p.tangential) * dt;
        p.position = p.position + p.velocity * dt;
    } else {
        p.angle += p.turn * dt;
        p.radius += p.radiusChange * dt;
        p.position = Point{std::cos(p.angle), std::sin(p.angle)} * p.radius;
    }
    p.color = {p.color.r + p.colorChange.r * dt, p.color.g + p.colorChange.g * dt, p.color.b + p.colorChange.b * dt,
               p.color.a + p.colorChange.a * dt};
    p.size = std::max(p.size + p.sizeChange * dt, 0.0f);
    p.spin += p.spinChange * dt;
}

void Particles::update(float dt)
{
    // Goes before emitting, so newcomers are not aged by a frame they did not live through.
    // Erasing the dead also comes first, which frees their room for this very frame.
    for (Particle& particle : mParticles)
        move(particle, dt);
    std::erase_if(mParticles, [](const Particle& particle) { return particle.life <= 0; });

    if (mActive) {
        const Settings& s = mSettings;
        const float most = static_cast<float>(std::max(s.maximum, 0));
        // A maximum of 100 and a life of 2 give 50 per second. The loop below keeps fractions in
        // mDue: at 0.016 seconds a frame 0.8 is due and nothing appears, next 1.6, so one is
        // emitted and 0.6 stays. With 98 of 100 alive at most 2 follow.
        const float rate = s.emissionRate > 0 ? s.emissionRate : most / std::max(s.life.value, 0.001f);
        reserve();
        // Particles that find no room are not made up for later.
        for (mDue = std::min(mDue + rate * dt, most - static_cast<float>(count())); mDue >= 1; --mDue)
            emit();
        mElapsed += dt;
        // Checked after emitting, so even a duration of 0 gets one round.
        mActive = s.duration < 0 || mElapsed < s.duration;
    }
    // Waits for the last particle too, so that stop does not make the flying ones vanish.
    if (!mActive && mParticles.empty() && mRemoveWhenFinished)
        removeFromParent();
}

void Particles::draw(Renderer& renderer, const Transform& world, const Shade& shade)
{
    if (!mTexture || mParticles.empty())
        return;
    const Rect picture = Frame::whole(mTexture).rect;
    // If a relative node moved from x 100 to 130, an origin of 100 becomes -30 here, and the
    // particle stays where it was in the parent.
    const Transform fromHome = homeTransform().inverse();
    for (const Particle& p : mParticles) {
        const Point at = fromHome(p.origin) + p.source + p.position;
        const float cosine = std::cos(p.spin * kRadians), sine = std::sin(p.spin * kRadians);
        // Centred on zero, so that the spin turns the picture around its own middle before it is
        // moved to its place.
        renderer.quad(*mTexture, picture, {-p.size / 2, -p.size / 2, p.size, p.size},
                      world * Transform{cosine, -sine, sine, cosine, at.x, at.y},
                      {shade.r * p.color.r, shade.g * p.color.g, shade.b * p.color.b, shade.a * p.color.a},
                      mSettings.blend);
    }
}
