#pragma once

namespace lumaro {

void BindAppAnalytics(DiContainer& app);
void BindSessionAnalytics(DiContainer& session);
void BindFrontendAnalytics(DiContainer& frontend);
void BindSongAnalytics(DiContainer& song);

}  // namespace lumaro
