#pragma once

#include "research/hyper/HyperCard.h"

/// The card of a hyper weapon or device: a row for each ability that the data file names.
class HyperAbilityCard : public HyperCard
{
public:
    /// `info` is where the server's entry holds the developed values.
    explicit HyperAbilityCard(std::string info) : mInfo(std::move(info)) {}
    void bind(Binder& layout) override;

protected:
    bool isDeveloped() const override;
    std::string image() const override;
    std::vector<Figure> showValues() override;
    std::string preview(size_t figure, int gain) const override;
    std::string partIcon(int code) const override;

private:
    pugi::xml_node abilityAt(size_t index) const;
    int getValueByUpcode(int code) const;

    std::string mInfo;
    Ref<Label> mDesc;
    std::vector<Ref<Node>> mSpecNode;
    std::vector<Ref<Sprite>> mSpecIcon;
    std::vector<Ref<Label>> mSpecLabel, mSpecVal, mSpecUp;
};
