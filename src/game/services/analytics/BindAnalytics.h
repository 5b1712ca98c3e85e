#pragma once

namespace lumaro {

void BindAppAnalytics(DiContainer& app);
void BindSessionAnalytics(DiContainer& session);
void BindSongAnalytics(DiContainer& song);

}  // namespace lumaro
