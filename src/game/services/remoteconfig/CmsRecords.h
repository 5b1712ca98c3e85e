#pragma once
#include "model/cms.h"
#include "model/cms.model.h"

namespace lumaro {

using cms::model::ABTest;
using cms::model::ABTestUserAllocation;
using cms::model::CMSMetaInfo;
using Allocations = List<ABTestUserAllocation>;

inline constexpr const char* kCmsChannel = "cms";

}  // namespace lumaro
