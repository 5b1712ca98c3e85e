// The sections of a story that show something: a text, a picture, a video.
#pragma once
#include "game/frontend/news/sections/LiveopsNewsFeedSectionElement.h"

namespace lumaro {

class StreamableImageUI;
class SwayText;
class VantorFeatureScaling;
class VideoPlayerElement;

// A text. Authors may write its tags with square brackets: "[b]bold[/b]". A SwayTextURLHandler beside the label follows
// its links.
class LiveopsNewsFeedSectionElement_Text final : public LiveopsNewsFeedSectionElement {
 public:
  void Setup(std::string text);

 private:
  void ShowContent(const newsfeed::BaseNewsFeedStoryContent& content) override;

  Ref<SwayText> textLabel;

 public:
  using Self = LiveopsNewsFeedSectionElement_Text;
  using Authored = Fields<LiveopsNewsFeedSectionElement, &Self::textLabel>;
};

class LiveopsNewsFeedSectionElement_StreamableImage final : public LiveopsNewsFeedSectionElement {
 public:
  void Setup(const Ptr<imagestreaming::StreamableImage>& image);
  void OnCreated() override;

 private:
  void ShowContent(const newsfeed::BaseNewsFeedStoryContent& content) override;

  Ref<StreamableImageUI> streamableImage;

 public:
  using Self = LiveopsNewsFeedSectionElement_StreamableImage;
  using Authored = Fields<LiveopsNewsFeedSectionElement, &Self::streamableImage>;
};

// A video that plays as soon as it is prepared.
class LiveopsNewsFeedSectionElement_Video final : public LiveopsNewsFeedSectionElement {
 public:
  void OnCreated() override;

 private:
  void ShowContent(const newsfeed::BaseNewsFeedStoryContent& content) override;

  Inject<VantorFeatureScaling> vantorFeatureScaling;
  Ref<VideoPlayerElement> videoPlayer;

 public:
  using Self = LiveopsNewsFeedSectionElement_Video;
  using Authored = Fields<LiveopsNewsFeedSectionElement, &Self::videoPlayer>;
};

}  // namespace lumaro
