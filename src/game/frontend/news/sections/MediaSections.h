// Story sections with a text, a picture or a video.
#pragma once
#include "game/frontend/news/sections/LiveopsNewsFeedSectionElement.h"

namespace lumaro {

class StreamableImageUI;
class SwayText;
class VantorFeatureScaling;
class VideoPlayerElement;

// A text. Tags can be written in square brackets: "[b]bold[/b]". The SwayTextURLHandler on the same object opens links.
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

// A video. It starts as soon as it is ready.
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
