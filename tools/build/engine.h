// Compiled once for the engine and the folders below the screens. A source still includes what it uses.
#pragma once

#include <algorithm>
#include <array>
#include <cmath>
#include <filesystem>
#include <fmt/format.h>
#include <map>
#include <unordered_map>

#include "engine/base/Date.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/scene/Object.h"
#include "engine/scene/Runtime.h"
