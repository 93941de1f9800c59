#pragma once

#include "engine/controls/Button.h"

#include <string>
#include <vector>

/// Arranges rewards or cards for their number, as "vqeff_pos.xml" has it: around the origin of their parent.
class RewardPlacer : public Object
{
public:
    /// `kind` is "type1" to "type4".
    explicit RewardPlacer(std::string kind) : mKind(std::move(kind)) {}

    /// Shows the first `count` at their places and hides the rest; all of them, when the file has no such number.
    void arrange(std::vector<Ref<Node>> nodes, int count);
    /// The two buttons of the template "placer-tuning", with which a designer tries the file out. Players never see
    /// them.
    void bind(Binder& layout) override;

private:
    void place() const;
    template <int Step> void onTuningClicked();

    std::string mKind;
    std::vector<Ref<Node>> mNodes;
    int mCount = 0;
};
