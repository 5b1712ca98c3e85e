#include "game/services/news/NewsFeature.h"

#include "game/config/Config.h"
#include "game/services/news/LiveopsNewsController.h"
#include "game/services/news/LiveopsNewsFeedContentStoryUtils.h"
#include "game/services/news/LiveopsNewsRoosters.h"

namespace lumaro {

void NewsFeature::BindSession(DiContainer& session) {
  session.Bind<newsfeed::NewsFeed>().FromInstance(Ptr(&Config::Handles().NewsFeedHandle->Data()));
  session.Bind<Signal<NewsContentChanged>>();
  session.Bind<LiveopsNewsFeedContentStoryUtils>();
  session.Bind<LiveopsNewsRoosters>();
  session.Bind<LiveopsNewsController>();
}

}  // namespace lumaro
