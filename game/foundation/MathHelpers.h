#pragma once

#include <cmath>
#include <cstdint>
#include <glm/vec3.hpp>
#include <glm/vec4.hpp>
#include <string>
#include <utility>

#include "engine/base/Random.h"

// Small operations on numbers, vectors and lists.
namespace MiscUtilities {

inline bool BitFlagAnd(int a, int b) {
    return (a & b) != 0;
}

inline bool IsInvalidFloat(float test_target) {
    return !std::isfinite(test_target);
}
bool IsInvalidVector(const glm::vec3& test_target);

// The nearest of the steps that divide the range evenly; halves go to the even step.
float SnapToStep(float subject, float min, float max, int steps);
float TruncateWithBase(float targetNumber, float baseNumber);  // the multiple of the base below the number

glm::vec3 ClampVector(const glm::vec3& source, const glm::vec3& lower_bound, const glm::vec3& upper_bound);
glm::vec3 RandomVector(const glm::vec3& lower_bound, const glm::vec3& upper_bound);

// The one that lies farther from or nearer to zero. Of equals AbsMax gives the first, AbsMin the second.
template <class T>
T AbsMax(T a, T b) {
    return std::abs(a) >= std::abs(b) ? a : b;
}
template <class T>
T AbsMin(T a, T b) {
    return std::abs(a) < std::abs(b) ? a : b;
}

float WrapDegree(float raw);  // above -180, up to 180
void WrapEulerAngle(glm::vec3& euler);
int WrapInt(int subject, int intervalMax, int intervalMin);  // 0 to below intervalMax; intervalMin must be 0

uint8_t ToByte(float f);            // of a colour's part, 0 to 1
std::string ToRGBHex(glm::vec4 c);  // "FF8000"

template <class T>
void Swap(T& item1, T& item2) {
    std::swap(item1, item2);
}
template <class List>
void Swap(List& list, int index1, int index2) {
    std::swap(list[index1], list[index2]);
}

template <class List>
void RandomShuffle(List& subject) {
    for (int n = static_cast<int>(subject.size()); n > 1; --n)
        Swap(subject, n - 1, engine::generalRandom().range(0, n));
}

inline void NoneCB() {}

}  // namespace MiscUtilities
