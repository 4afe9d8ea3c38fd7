// Templates name this class, so it has to be linked even if no code does.
#include "engine/motion/TweenScale.h"
