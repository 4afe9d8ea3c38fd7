// Compiled once for the tests of the folders below the screens. A source still includes what it uses.
#pragma once

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "tools/build/engine.h"
