#pragma once
#include "core/text/StringExtensions.h"
#include "model/config/common.h"
#include "model/config/interface.h"

namespace lumaro {

// Functions for the content's records of files on a web server.

struct FileDetailsExtensions {
  static bool IsValidURL(const config::FileDetails* fileDetails) {
    return fileDetails && core::IsValidURL(fileDetails->url);
  }
  // The name of the downloaded file on the device.
  static std::string GetDownloadedFilename(const config::FileDetails* fileDetails) {
    return fileDetails ? fileDetails->id : "";
  }
};

struct StreamableImageTemplateExtensions {
  // True when the address is valid and the rectangle, if there is one, is not empty and has no negative position.
  static bool IsValid(const config::StreamableImageTemplate* image) {
    if (!image || !IsValidURL(image->url)) return false;
    const auto& rect = image->rect;
    return !rect || (rect->x >= 0 && rect->y >= 0 && rect->width > 0 && rect->height > 0);
  }
};

}  // namespace lumaro
