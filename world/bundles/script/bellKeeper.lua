-- The body of call(turn, current) for the last quest of the Sparring Yard: it gives a skill and a target's hash.
local KEEPER, SWING, TOLL, SHELTERED = 23105, 62001, 62105, 80002

local me = FindMember(current)
if me.id ~= KEEPER then return OWN_CHOICE, ANY_TARGET end

if turn == 1 then
  sages.CreateFX("Effects/embers")
  sages.AddBuff(current, current, SHELTERED)
  sages.UpdateBuffTurn(current, SHELTERED, 3)
  return SHOW_HINT, 1
end

if me.hp * 2 < me.maxHp then sages.DeleteFX("Effects/embers") end
if me.sp >= 60 and math.random(3) > 1 then return TOLL, ANY_TARGET end
return SWING, sages.ChooseLestestHPRate(ALLIES)
