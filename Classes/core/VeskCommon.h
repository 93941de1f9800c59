#pragma once

#include "core/Calendar.h"
#include "core/DailyLimits.h"
#include "core/KeptCards.h"
#include "core/News.h"
#include "core/Offers.h"
#include "core/Popups.h"
#include "core/Recharges.h"
#include "core/RepeatBattle.h"
#include "core/Session.h"
#include "core/SharedPopups.h"
#include "core/Stage.h"
#include "core/Tooltips.h"
#include "core/Waiting.h"

/// What every screen shares, made and forgotten as one. Screens include the part that they need and reach it by its
/// name, `popups()` for one; timers and requests of a part belong to the whole, `&common()`.
class VeskCommon : public Object,
                   public Session,
                   public Stage,
                   public Calendar,
                   public Waiting,
                   public Popups,
                   public Tooltips,
                   public RepeatBattle,
                   public KeptCards,
                   public Recharges,
                   public DailyLimits,
                   public News,
                   public SharedPopups,
                   public Offers
{
public:
    static VeskCommon* getInstance();
    static void destroyInstance();

private:
    VeskCommon() = default;
};

inline VeskCommon& common()
{
    return *VeskCommon::getInstance();
}
