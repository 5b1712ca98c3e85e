#pragma once
#include "core/text/StringExtensions.h"
#include "model/config/common.h"
#include "model/config/interface.h"

namespace lumaro {

// Checks of the records by which content names a file on a web server.

struct FileDetailsExtensions {
  static bool IsValidURL(const config::FileDetails* fileDetails) {
    return fileDetails && core::IsValidURL(fileDetails->url);
  }
  // The name that the file is kept under on the device.
  static std::string GetDownloadedFilename(const config::FileDetails* fileDetails) {
    return fileDetails ? fileDetails->id : "";
  }
};

struct StreamableImageTemplateExtensions {
  // Its address is valid, and its rectangle, if it has one, is not empty and does not begin outside the picture.
  static bool IsValid(const config::StreamableImageTemplate* image) {
    if (!image || !IsValidURL(image->url)) return false;
    const auto& rect = image->rect;
    return !rect || (rect->x >= 0 && rect->y >= 0 && rect->width > 0 && rect->height > 0);
  }
};

}  // namespace lumaro
