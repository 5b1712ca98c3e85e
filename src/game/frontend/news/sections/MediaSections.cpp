#include "game/frontend/news/sections/MediaSections.h"

#include "game/graphics/VantorFeatureScaling.h"
#include "game/text/SwayText.h"
#include "game/ui/images/StreamedPicture.h"
#include "game/ui/video/VideoPlayerElement.h"
#include "model/imagestreaming.h"

namespace lumaro {

void LiveopsNewsFeedSectionElement_Text::ShowContent(const newsfeed::BaseNewsFeedStoryContent& content) {
  if (const auto* block = As<const newsfeed::TextNewsFeedStoryContent>(&content)) Setup(block->text);
}

void LiveopsNewsFeedSectionElement_Text::Setup(std::string text) {
  std::ranges::replace(text, '[', '<');
  std::ranges::replace(text, ']', '>');
  textLabel->SetLocalisedText(text);
  SizeUpdated();
}

void LiveopsNewsFeedSectionElement_StreamableImage::OnCreated() {
  streamableImage->OnImageLoadComplete.Add({this, [this](StreamableImageUI*) { SizeUpdated(); }});
}

void LiveopsNewsFeedSectionElement_StreamableImage::ShowContent(const newsfeed::BaseNewsFeedStoryContent& content) {
  if (const auto* block = As<const newsfeed::StreamableImageNewsFeedStoryContent>(&content)) Setup(block->image);
}

void LiveopsNewsFeedSectionElement_StreamableImage::Setup(const Ptr<imagestreaming::StreamableImage>& image) {
  Owner()->SetActive(image != nullptr);
  streamableImage->Load(image);
  SizeUpdated();
}

void LiveopsNewsFeedSectionElement_Video::OnCreated() {
  videoPlayer->OnVideoReadyToPlay.Add({this, [this](VideoPlayerElement*) { SizeUpdated(); }});
}

void LiveopsNewsFeedSectionElement_Video::ShowContent(const newsfeed::BaseNewsFeedStoryContent& content) {
  const auto* video = As<const newsfeed::StreamableVideoNewsFeedStoryContent>(&content);
  if (!video) return;
  videoPlayer->SetVideo(
      video->url, /*playOncePrepared=*/true, video->width, video->height, vantorFeatureScaling->TextureQualityScale());
}

}  // namespace lumaro
