#pragma once

/// Something that one edition allows only so often a day, counted on the device. Each name is a setting's.
struct DailyAllowance {
    const char *most, *dateKey, *leftKey;

    /// The first call of a day fills it again and says so.
    bool renew() const;
    int left() const;
    /// Gives what is left afterwards.
    int take(int count) const;
};
