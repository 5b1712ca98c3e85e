#pragma once
#include "game/ui/motion/FlowMotion.h"

namespace lumaro {

// Shows the company's logo in the first scene, while the game loads its own screens.
class CompanyLogoScreen final : public Component {
 public:
  bool HasPartnerAnim() const { return bool(partnerAnim); }
  Task<> PlayPartnerAnim();
  Task<> Play();  // also plays the partner's logo first, unless that was already shown
  bool Complete() const { return complete; }

 private:
  bool disableAnim = false;
  Ref<FlowMotion> partnerAnim, anim;
  bool complete = false, partnerShown = false;

 public:
  using Authored =
      Fields<Component, &CompanyLogoScreen::disableAnim, &CompanyLogoScreen::partnerAnim, &CompanyLogoScreen::anim>;
};

}  // namespace lumaro
