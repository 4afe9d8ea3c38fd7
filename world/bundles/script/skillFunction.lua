-- A skill names one of these as its `func`. Each gets the turn, the hashes of caster and target and the amount so far,
-- and gives the amount that counts.

-- A tenth more for each turn after the first, up to half as much again.
function GrowingToll(turn, caster, target, amount)
  return amount + math.floor(amount * math.min(turn - 1, 5) / 10)
end
