#pragma once

namespace lumaro {

// The screens of friends, boards and profiles: what they need in each context, and their components.
void BindSessionSocialScreens(DiContainer& session);
void BindFrontendSocialScreens(DiContainer& frontend);
void RegisterSocialComponents();

}  // namespace lumaro
