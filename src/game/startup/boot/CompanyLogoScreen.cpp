#include "game/startup/boot/CompanyLogoScreen.h"

namespace lumaro {

Task<> CompanyLogoScreen::Play() {
  complete = false;
  if (partnerAnim && !disableAnim) co_await partnerAnim->PlayCoroutine();
  if (anim && !disableAnim) co_await anim->PlayCoroutine();
  complete = true;
}

}  // namespace lumaro
