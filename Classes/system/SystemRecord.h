#pragma once

#include <pugixml.hpp>

#include <string>

/// One star system: its entry of the data file, and the empire's state of it in the stored reply.
struct SystemRecord {
    enum Status { kNotBuilt = -1, kReady, kActive, kCooling };
    static constexpr int kModuleKinds = 5;

    pugi::xml_node data;
    int id = 0;
    int index = -1; ///< in "ht_system"; -1 when the empire has no state of it
    int level = 0;
    int status = kNotBuilt;

    static SystemRecord of(const pugi::xml_node& data);

    bool isBuilt() const { return level >= 1 && status != kNotBuilt; }
    bool isLocked() const;
    /// True while it cools down, or is active and of the kind that works for a time.
    bool isCounting() const;
    /// Where the state store keeps those seconds.
    std::string timePath() const;

    /// Describes the level that it has, and the step to the next one.
    pugi::xml_node levelEntry() const;
    pugi::xml_node nextEntry() const { return levelEntry().next_sibling("system_leveldata"); }

    /// Kinds count from 0.
    int moduleItem(int kind) const;
    int modulesOwned(int kind) const;
    /// The number of each kind, for the next step.
    int modulesNeeded() const;
    bool hasAllModules() const;
};

/// The system's large picture.
std::string systemPicture(int id);
std::string systemIcon(int id);
/// An identified module looks like another item.
std::string identifiedPicture(int module);
/// Which of the five kinds a sealed module turns out to be, from 1.
int kindOfModule(int module);
