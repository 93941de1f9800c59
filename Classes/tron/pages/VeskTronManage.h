/*
 * Declares the page of a single tron, whose buttons start a course of popups and requests. The
 * step, the tron's id and the chosen exter are shared by its methods: taps and answers change
 * them, and the update methods draw from them.
 */
#pragma once

#include "hero/HeroPage.h"
#include "tron/cards/VeskExterOne.h"
#include "tron/cards/VeskTronOne.h"

#include <array>

class Reply;
struct Argument;

/// One tron with its exter and its wearer: fits, replaces or extracts the exter, and sells the tron.
class VeskTronManage : public HeroPage
{
public:
    VeskTronManage();
    void bind(Binder& layout) override;

protected:
    void fill() override;

private:
    static constexpr int kView = 504;

    /// Whether an exter is fitted tells fitting from replacing.
    enum class Step {
        Idle,
        Choosing,
        // The chosen exter is previewed while a popup asks about it.
        Confirming,
        Extracting, ///< on the way to fitting the chosen one
    };
    struct Row {
        Ref<Node> node;
        Ref<Label> name, value, plus;
    };

    // Looked up at each call; negative once the tron is no longer in the list.
    int tronIndex() const { return tronIndexOf(mTronId); }
    int64_t fittedExter() const;
    void enter(Step step);
    void updateData();
    void updatePreview();
    void updateWearer();
    void updateButton();
    void updateSpec();

    void chooseExter();
    void onExterSelected(int64_t exterId);
    // The time is ignored; the parameter is there for the scheduler, and onRecvList passes 0.
    void doExterSelect(float dt);
    void rest() { enter(Step::Idle); }
    void showExterInstallPopup();
    void showExterChangePopup();
    void showExtractPopup();

    void send_A16100();
    void send_A16101();
    void send_A16110();
    void send_A16111();
    void send_A16112();
    void sendExter(const char* request, const char* page, std::vector<Argument> arguments, const char* sound);
    void onRecvList();

    void onSlotTapped(VeskExterOne*) { onButtonInstallClicked(); }
    void onButtonInstallClicked();
    void onButtonExtractClicked() { showExtractPopup(); }
    void onButtonDisassembleClicked();
    void onHeroButtonClicked();

    Step mStep = Step::Idle;
    // -1 stands for a tron not yet read from the scene, and for no choice.
    int64_t mTronId = -1, mChosenExter = -1;
    // Set when a fresh list arrives; the wearer's page is then fetched before it is shown.
    bool mExterChanged = false;
    Point mPreviewPlace;

    Ref<VeskTronOne> mTronOne;
    Ref<VeskExterOne> mExterOne, mExterNew;
    Ref<Node> mExterChangeBg, mNoWearer;
    Ref<Sprite> mHeroImage;
    Ref<Label> mHeroName;
    Ref<Button> mHeroButton, mButtonInstall, mButtonExtract, mButtonDisassemble;
    std::array<Row, 4> mRows;
};
