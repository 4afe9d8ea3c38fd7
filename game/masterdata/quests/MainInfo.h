#pragma once

// The area in which the main story begins: the lowest of its category, or -1.
namespace MainInfo {

int areaID();
bool hasMultiArea();

}  // namespace MainInfo
