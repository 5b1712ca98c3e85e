#include "game/frontend/news/NewsScreensFeature.h"

#include "game/frontend/news/LiveopsNewsFeedFlowListFiller.h"
#include "game/frontend/news/NewsAtHome.h"
#include "game/frontend/news/NewsFeedElements.h"
#include "game/frontend/news/NewsFeedWidget.h"
#include "game/frontend/news/NewsStoryOpener.h"
#include "game/frontend/news/sections/ButtonSections.h"
#include "game/frontend/news/sections/ContentStoryNewsFeedSectionsElement.h"
#include "game/frontend/news/sections/MediaSections.h"
#include "game/frontend/news/sections/MultiImageTextStoryNewsFeedSectionsElement.h"
#include "game/frontend/news/sections/NewsfeedActions.h"

namespace lumaro {

void NewsScreensFeature::BindFrontend(DiContainer& frontend) {
  frontend.Bind<NewsStoryOpener>();
  frontend.Bind<NewsfeedActions>();
  frontend.Bind<NewsAtHome>();
}

void NewsScreensFeature::RegisterTypes() {
  RegisterComponents<LiveopsNewsFeedFlowListFiller, LiveopsNewsFeedDialog, NewsFeedWidget>();
  RegisterComponents<LiveOpsNewsFeedElement, ContentStoryNewsFeedElement, MultiImageTextStoryNewsFeedElement>();
  RegisterComponents<ContentStoryNewsFeedSectionsElement, MultiImageTextStoryNewsFeedSectionsElement>();
  RegisterComponents<LiveopsNewsFeedSectionElement_Text, LiveopsNewsFeedSectionElement_StreamableImage,
                     LiveopsNewsFeedSectionElement_Video>();
  RegisterComponents<LiveopsNewsFeedSectionElement_URLButton, LiveopsNewsFeedSectionElement_DeeplinkButton,
                     LiveopsNewsFeedSectionElement_ActionButton, NewsfeedDeeplinkButtonUIState>();
}

}  // namespace lumaro
