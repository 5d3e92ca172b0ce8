namespace town
{
}
