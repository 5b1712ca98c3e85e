#pragma once

namespace lumaro {

// Rewards, boxes and cases: what the session, the menus and a song have of them.
void BindSessionRewards(DiContainer& session);
void BindFrontendRewards(DiContainer& frontend);
void BindRhythmGameRewards(DiContainer& song);
void RegisterRewardComponents();

}  // namespace lumaro
